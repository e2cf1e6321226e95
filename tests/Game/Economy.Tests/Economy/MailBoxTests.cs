/*
 * Checks that repeated requests open one mailbox popup, and that a popup already closing does not
 * stand in the way of a new one.
 */
namespace Purlpaws.Tests.Economy;

public sealed class MailBoxTests : EconomyTest
{
    [Fact]
    public void The_mailbox_has_one_popup_and_a_new_one_as_soon_as_that_is_closed()
    {
        var mail = Core.Get<MailBox>()!;
        mail.AddItem(new Letter());
        mail.InstantiateMailBox();
        mail.InstantiateMailBox();
        Play(1);
        var first = Assert.Single(Nodes.All<MailBoxUI>());
        Assert.Single(first.itemRoot.Children);

        PressBack();
        // No time passes after the back key, so the first popup may still be closing; the request
        // must bring a new one all the same.
        mail.InstantiateMailBox();
        Play(2);
        Assert.NotSame(first, Assert.Single(Nodes.All<MailBoxUI>()));

        PressBack();
        Play(2);
        Assert.Empty(Nodes.All<MailBoxUI>());
    }

    sealed class Letter : IMailBoxItem
    {
        public string GetDescription() => "A hat";
        public string GetName() => "hat";
        public void CollectMailBoxItem() { }
    }
}
