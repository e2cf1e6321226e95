namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The parts that the collection's screens share.</summary>
static class CollectionKit
{
    /// <summary>A coupon as the current collection has them.</summary>
    public static Image AddCoupon(this IHasNode parent, string name, float size)
    {
        var coupon = parent.AddOrnament(name, "collection/coupon_1", new(size));
        coupon.Node.Add(new MonthlyCollectionCouponImage());
        return coupon;
    }

    /// <summary>A coupon, and how many of them.</summary>
    public static TextProxy AddCoupons(this IHasNode parent, string name)
    {
        var pair = parent.AddRect(name);
        pair.AddCoupon("Coupon", 104).At(-44, 0);
        return pair.AddText("Count", "", Theme.Number with { Size = 56 }, new(110, 80)).At(52, 0);
    }

    /// <summary>A figure that holds coupons of the current collection's colour.</summary>
    public static Skeleton AddFigure(this IHasNode parent, string name, string figure, string clip)
    {
        var skeleton = parent.AddRect(name).Node.Add(
            new Skeleton { Data = SkeletonData.Get($"collection/{figure}"), StartClip = clip, StartLoops = false });
        skeleton.Node.Add(new MonthlyCollectionCouponSpine { _config = CouponSpineConfig.For(skeleton.Data) });
        return skeleton;
    }

    public static void AddCollectionTitle(this TextProxy text, bool completed = false) => text.Node.Add(
        new MonthlyCollectionTitleView { _titleText = text, _useCompletedCollection = completed });

    /// <summary>Adds the picture of the running collection.</summary>
    public static Image AddMonthPicture(this IHasNode parent, string name)
    {
        var picture = parent.AddOrnament(name, null, new(640, 400));
        // Each theme has its title and its picture under its name.
        if (CollectionReady.Logic?.Model.Title?.localizationKey.Split('/') is [_, var theme, _])
            picture.Sprite = Art.Get($"collection/months/{theme}");
        return picture;
    }

    /// <summary>Adds the month's picture in large, where a tall window leaves room below a short list.</summary>
    /// <param name="list">With the window's head and foot.</param>
    public static Image AddPictureInTallWindow(this IHasNode parent, UIRect list)
    {
        const float room = 580;
        return parent.AddMonthPicture("Picture").Scaled(1.3f).OnlyInTallWindow(() => list.Height + room);
    }

    /// <summary>The coupons of the whole collection: "Up to 400".</summary>
    public static Stack AddTotalPoints(this IHasNode parent, string name, TextStyle style)
    {
        var row = parent.AddRow(name, Theme.Space.Small);
        row.AddCoupon("Coupon", 92);
        var points = row.AddText("Points", "", style);
        points.Node.Add(new MonthlyCollectionTotalPointsView { _pointsText = points });
        return row;
    }

    /// <summary>How many coupons the player has.</summary>
    public static LiveLabel AddCouponsCount(this IHasNode parent, string name)
    {
        var tag = parent.AddTag(name, "coupon");
        tag.Part<Image>("Icon").Node.Add(new MonthlyCollectionCouponImage());
        return tag.AddText("Number", "", Theme.Number).Node.Add(new LiveLabel
        {
            text = "{count}",
            masks = [new LiveLabel.Mask { key = "count", value = "Coupons count" }],
            update = true,
        });
    }

    public static LocalizedString Phrase(string key) => new() { localizationKey = key };
}
