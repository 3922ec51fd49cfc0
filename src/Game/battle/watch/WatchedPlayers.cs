namespace Vandrix;

/// <summary>What the watcher's controls ask of a player.</summary>
public static class WatchedPlayers
{
    extension(KyBattlePlayer player)
    {
        /// <summary>The place in the team, from 1.</summary>
        public int GroupIndex => player.m_playerInfoLink!.groupIndex;

        /// <summary>A room may let its audience watch only some of its players.</summary>
        public bool MayBeWatched =>
            !KyGameStatus.IsRestrictionSpetate() || KyGameStatus.Instance.battleRoom!.audienceCanWatchUserSet!.Contains(player.m_id);
    }
}
