namespace Vandrix;

/// <summary>The pictures of players' heroes in lists and windows.</summary>
internal static class HeroFaces
{
    /// <param name="isFirstForm">as the hero began, whatever it has changed into</param>
    public static string NameOf(KyBattlePlayer player, bool isFirstForm = false) =>
        KyBattleGuiResourceHolder.GetHeroFaceName(player.GetHeroShortcutName(), player.m_playerInfoLink?.heroInfo?.costumeNo ?? 0,
            isFirstForm ? 0 : player.m_id);

    /// <summary>For a picture that comes later: it is shown if there is one, and if the image is still there.</summary>
    public static void ShowLoaded(this Image image, Sprite? sprite)
    {
        if (image == null || sprite == null) return;
        image.Sprite = sprite;
        image.Enabled = true;
    }
}
