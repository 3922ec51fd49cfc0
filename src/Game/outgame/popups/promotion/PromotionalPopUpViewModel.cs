namespace Main.Windows;

/// <summary>Where a promotion's button leads.</summary>
public enum PromotionalPopUpDestination { None = 0, Shop = 1, CardView = 2, HeroView = 3 }

/// <summary>What a promotion shows. Its picture comes from the web if there is an address, else out of the bundles.</summary>
public interface IPromotionalPopUpViewModel
{
    string TextureURL { get; }
    string TextureAssetPath { get; }
    string WebURL { get; }
    PromotionalPopUpDestination Destination { get; }
}

/// <summary>A promotion out of its table.</summary>
public sealed record PromotionalPopUpViewModel(
    string TextureURL, string TextureAssetPath, string WebURL, PromotionalPopUpDestination Destination) : IPromotionalPopUpViewModel
{
    private const string AssetMark = "asset:", LanguageMark = "{LANGUAGE}";

    public static IPromotionalPopUpViewModel Create(KyMasterDataPromotionalPopupRecord masterData)
    {
        string language = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_PICTURE_LANGUAGE);
        string picture = masterData.texture_url.Replace(LanguageMark, language, StringComparison.Ordinal);
        bool isAsset = picture.Contains(AssetMark, StringComparison.Ordinal);
        return new PromotionalPopUpViewModel(
            isAsset ? "" : picture,
            isAsset ? picture.Replace(AssetMark, "", StringComparison.Ordinal) : "",
            masterData.web_url,
            PromotionalPopUpDestinationUtility.GetByMasterData(masterData));
    }
}

/// <summary>Reads the table's names of destinations.</summary>
public static class PromotionalPopUpDestinationUtility
{
    public static PromotionalPopUpDestination GetByMasterData(KyMasterDataPromotionalPopupRecord masterData) => masterData.next_place switch
    {
        "shopView" => PromotionalPopUpDestination.Shop,
        "cardView" => PromotionalPopUpDestination.CardView,
        "heroView" => PromotionalPopUpDestination.HeroView,
        _ => PromotionalPopUpDestination.None,
    };
}
