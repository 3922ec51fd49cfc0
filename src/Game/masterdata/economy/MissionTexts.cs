using Main;

namespace Vandrix;

/// <summary>What players read in missions of every kind.</summary>
internal static class MissionTexts
{
    public static string Text(int id) => id == 0 ? "" : KyTextSetter.GetText(TEXT_GROUP_INDEX.MISSION, id);

    /// <summary>Fills the places for values. Those of unknown heroes and cards stay.</summary>
    /// <param name="subject">the id of a hero or a card</param>
    public static string Fill(string info, int goal, int subject)
    {
        info = info.Replace("%param", $"{goal}", StringComparison.Ordinal);
        if (KyMasterDataHero.GetById(subject) is { } hero) info = info.Replace("%hero", hero.Name, StringComparison.Ordinal);
        if (KyMasterDataCard.IsValid && KyMasterDataCard.Instance.GetRecordById(subject) is { } card)
            info = info.Replace("%card", card.Name(), StringComparison.Ordinal);
        return info;
    }

    public static string Banner(int banner) => banner == 0 ? "" : "Banner/" + Url(banner);
    public static string WebBanner(int banner) =>
        banner == 0 ? "" : MainUtility.GetInfomationBannerUrl(TEXT_GROUP_INDEX.INFOMATION, banner);
    public static string Url(int url) => url == 0 ? "" : KyMasterDataText.GetText(TEXT_GROUP_INDEX.INFOMATION, url);
}
