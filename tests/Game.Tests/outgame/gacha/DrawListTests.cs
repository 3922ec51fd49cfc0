using Engine;
using WebRequest = Engine.WebRequest;

namespace Game.Tests;

/// <summary>The rows of the draws, in the home scene.</summary>
public sealed class DrawListTests
{
    [Test]
    public void A_banner_that_was_lost_on_the_way_is_fetched_again_and_frees_its_buttons()
    {
        using var player = new Collector();
        IWebTransport servers = WebRequest.Transport;
        WebRequest.Transport = new WithoutPictures(servers);
        try
        {
            player.Walk("tap ButtonGacha\nuntil CardGachaList\nwait 60");
            Assert.That(IsCovered());
        }
        finally
        {
            WebRequest.Transport = servers;
        }
        player.World.Until(() => !IsCovered(), "the banner has come");

        static bool IsCovered() => BattleStage.Find<Main.Abatar.CardGacha.GachaComponent>()!.imgLockByBanner1.ActiveSelf;
    }

    private sealed class WithoutPictures(IWebTransport servers) : IWebTransport
    {
        public void Send(WebRequest request)
        {
            if (request.Url.EndsWith(".png", StringComparison.Ordinal)) request.Fail("The line is dead");
            else servers.Send(request);
        }
    }
}
