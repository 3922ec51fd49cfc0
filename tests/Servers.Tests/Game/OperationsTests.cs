using message;
using packet;
using Servers.Content;
using Servers.Game;
using Servers.Http;

namespace Servers.Tests;

/// <summary>What the operators order, and the pages that they publish.</summary>
public sealed class OperationsTests : ServerFixture
{
    [Test]
    public void Maintenance_keeps_players_out_until_it_is_called_off()
    {
        TestClient player = Player();
        Order("""{ "maintenance": true }""");
        ResLogin login = player.Ask(new ReqLogin { userId = player.UserId });
        Assert.That((login.isMaintenance, login.user), Is.EqualTo((true, (structure.User?)null)));
        Assert.That(player.Ask(new ReqGetHighlight()).isMaintenance);
        Assert.That(player.Ask(new ReqGetServerStatus()).isMaintenance);
        Order("{}");
        Assert.That(player.Ask(new ReqLogin { userId = player.UserId }).user!.name, Is.EqualTo("Mira"));
    }

    [Test]
    public void The_home_is_told_of_an_emergency_message_and_can_fetch_it()
    {
        TestClient player = Player();
        Order("""{ "emergency": { "id": 7, "subject": "Storm", "contents": "<p>Wait</p>", "repeat": true } }""");
        Assert.That(player.Ask(new ReqGetHighlight()).emergencyId, Is.EqualTo(7));
        ResEmergencyMessage told = player.Ask(new ReqEmergencyMessage());
        Assert.That((told.id, told.subject, told.contents, told.repeat), Is.EqualTo((7, "Storm", "<p>Wait</p>", true)));
    }

    [TestCase(3, true)]
    [TestCase(10, false)]
    public void A_restricted_player_is_told_at_the_login_and_meets_nobody(int status, bool isRefused)
    {
        TestClient player = Player(), other = Player("Tam");
        Order($$"""{ "restrictions": { "{{player.UserId}}": {{status}} } }""");
        Assert.That(player.Ask(new ReqLogin { userId = player.UserId }).user!.restrictStatus, Is.EqualTo(status));
        var join = new ReqJoinRankMatching { heroId = StarterHero };
        Assert.That(player.Exchange(join).session!.result, Is.EqualTo(isRefused ? Result.ERROR_RESTRICT_USER_REJECTED : Result.SUCCESS));
        Assert.That(other.Exchange(join).session!.result, Is.EqualTo(Result.SUCCESS));
    }

    [TestCase("""{ "maintenance": tr""")]
    [TestCase("""{ "restrictions": null }""")]
    [TestCase("null")]
    public void A_broken_file_orders_nothing(string text)
    {
        Order(text);
        Assert.That(Player().User().name, Is.EqualTo("Mira"));
    }

    [TestCase("/web/legal/terms.html", 200)]
    [TestCase("/tw_web/help/transfer.html", 200)]
    [TestCase("/web/legal", 404)]
    [TestCase("/web/../CREDITS.csv", 404)]
    [TestCase("/web//etc/passwd", 404)]
    [TestCase("/web/a\0b", 404)]
    public void Only_what_lies_among_the_pages_is_served(string path, int code) =>
        Assert.That(new ContentServer().Answer(new HttpCall("GET", path, [])).Code, Is.EqualTo(code));

    private void Order(string json) => File.WriteAllText(Path.Combine(Settings.DataFolder, Operations.FileName), json);
}
