using Main;
using Main.Common;
using UrlScheme;

namespace Game.Tests;

/// <summary>Links of the game's scheme are outside input.</summary>
public sealed class LinkTests
{
    private const string Scheme = "vdxtwrpelupelu-game://open?";

    [TearDown]
    public void End()
    {
        InviteBattle.CompleteInvite();
        InviteStageMaker.CompleteInvite();
    }

    [TestCase(Scheme + "Type=InviteCustomBattle&RoomId=1234&RankMatchMode=0", 1234, RankMatchMode.NORMAL)]
    [TestCase(Scheme + "Type=InviteArenaBattle&RoomId=12&RoomId=34&RankMatchMode=1,0&&=x&y", 12, RankMatchMode.ENJOY)]
    [TestCase(Scheme + "Type=InviteArenaBattle&RoomId=99999999999&RankMatchMode=0", null, RankMatchMode.NORMAL)]
    [TestCase(Scheme + "Type=InviteArenaBattle&RoomId=5", null, null)]
    [TestCase("https://example.com/?Type=InviteCustomBattle&RoomId=1&RankMatchMode=0", null, null)]
    public void An_invitation_needs_its_room_and_its_mode(string link, int? room, RankMatchMode? mode)
    {
        Follow(link);
        Assert.That(InviteBattle.RoomId, Is.EqualTo(room));
        if (mode is not null) Assert.That(InviteBattle.RankMatchMode, Is.EqualTo(mode));
    }

    [Test]
    public void One_kind_of_invitation_keeps_the_other_out()
    {
        Follow(Scheme + "Type=InviteStageMaker&StageId=7");
        Follow(Scheme + "Type=InviteCustomBattle&RoomId=1&RankMatchMode=0");
        Assert.That((InviteStageMaker.StageId, InviteBattle.CanInvoke), Is.EqualTo((7, false)));
    }

    private static void Follow(string link)
    {
        using IDisposable listening = UrlSchemeReceiver.Arrivals.Subscribe(static parsed =>
        {
            InviteBattle.Process(parsed);
            InviteStageMaker.Process(parsed);
        });
        UrlSchemeReceiver.Receive(link);
        UrlSchemeReceiver.Received.Clear();
    }
}
