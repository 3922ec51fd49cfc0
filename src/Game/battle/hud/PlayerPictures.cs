namespace Vandrix;

/// <summary>What the names of a player's pictures are made of.</summary>
public static class PlayerPictures
{
    extension(KyBattlePlayer player)
    {
        public int CostumeNo => player.m_playerInfoLink?.heroInfo?.costumeNo ?? 0;
        public string HeroFile => player.m_battleHeroReal.HeroRecordLink.file;
    }
}
