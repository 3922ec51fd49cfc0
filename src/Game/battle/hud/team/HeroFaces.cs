namespace Vandrix;

/// <summary>The pictures of players' heroes in lists and windows.</summary>
internal static class HeroFaces
{
    /// <param name="isFirstForm">as the hero began, whatever it has changed into</param>
    public static string NameOf(KyBattlePlayer player, bool isFirstForm = false) =>
        KyBattleGuiResourceHolder.GetHeroFaceName(player.GetHeroShortcutName(), player.m_playerInfoLink?.heroInfo?.costumeNo ?? 0,
            isFirstForm ? 0 : player.m_id);
}
