namespace Purlpaws.Analytic;

// Events hold these by name, so the names are spelled as the analysts know them.

public enum EPryceType
{
    coins = 0,
    gems = 1,
    coupons = 2,
}

public enum ELevelResultName
{
    abandon = 0,
    fail = 1,
    complete = 2,
}

public enum ELocationLevelType
{
    none = 0,
    progression = 1,
    replay = 2,
    unlimited = 3,
}

public enum ELocationLevelClass
{
    main = 0,
    side = 1,
}

public enum ETransactionLocationName
{
    main_menu_shop = 0,
    in_level = 1,
    main = 2,
    map_shop = 3,
}

public enum EAnalyticDowloadType
{
    launch = 0,
    content = 1,
    config = 2,
}

public enum EAnalyticShareName
{
    Social = 0,
    Message = 1,
    SelfieShare = 2,
    PhotoShare = 3,
    SelfieLink = 4,
}

/// <summary>Goals; the numbers are those of <see cref="FieldTarget"/>.</summary>
public enum EAnalyticTargetType
{
    none = 0,
    pillow = 1,
    present = 2,
    color = 3,
    toys_diamond = 4,
    jam = 5,
    moth = 6,
    chameleon_count = 7,
    chameleon_colors = 8,
    owl = 9,
    cake = 10,
    bag = 11,
    bubbles = 12,
    eggs = 13,
}
