using Network.WebSocket;
using Servers.Storage;
using structure;

namespace Servers.Game;

/// <summary>Mends what a player did while the servers' clock ran ahead: nobody is to wait until that time comes again.</summary>
internal static class ClockSetBack
{
    public static void Mend(Account player, int now)
    {
        foreach (TimeReward box in player.TimeRewards.All())
        {
            int start = ServerDateTime.FromString(box.startDate).ToUnixTime();
            if (start <= now) continue;
            int wait = ServerDateTime.FromString(box.completedDate).ToUnixTime() - start;
            (box.startDate, box.completedDate) = (ServerDay.WallClock(now).Format01(), ServerDay.WallClock(now + wait).Format01());
            player.TimeRewards.Put(box);
        }
        foreach (CardGacha played in player.CardDraws.All().Where(played => played.last_play_date > now))
        {
            played.last_play_date = now;
            player.CardDraws.Put(played);
        }
        foreach (HeroGacha played in player.HeroDraws.All().Where(played => played.last_play_date > now))
        {
            played.last_play_date = now;
            player.HeroDraws.Put(played);
        }
        if (player.Renamed > now) player.Renamed = now;
    }
}
