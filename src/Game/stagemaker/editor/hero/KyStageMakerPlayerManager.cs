namespace Vandrix;

/// <summary>The one who builds, as battles know a player. Four cards belong to that, though nobody plays them.</summary>
public sealed class KyStageMakerPlayerManager : KyBattlePlayerManager
{
    public void RegistPlayer(structure.Player? aPlayer, EUserType aUserType, KyStageMakerHeroControl? aHeroControl)
    {
        if (aPlayer is null || aHeroControl == null || GetHeroRecord(aPlayer) is not { } heroRecord) return;
        aPlayer.battleDeckInfo = CreatePeacefulDeck();
        var player = new KyBattlePlayer(aPlayer.user!.userId) { m_groupId = (int)EGroupId.Blue };
        player.SetPlayerInfo(aPlayer, aUserType);
        Enlist(player, heroRecord, aHeroControl);
    }
}
