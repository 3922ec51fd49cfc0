/*
 * Supplies four fixed promotions that PromotionalPopUpControl.ShowDummyView opens without a master
 * data row. They differ in what PromotionalPopUpView has to handle: Create2 has no picture address
 * and so leads the view to the asset path, while the other three load from the web and go to the
 * shop, the cards or the heroes. Where both picture fields are set, the address wins.
 */
namespace Main.Windows;

/// <summary>Promotions for trying the window out.</summary>
public sealed record MockPromotionalPopUpViewModel(
    string TextureURL, string TextureAssetPath, string WebURL, PromotionalPopUpDestination Destination) : IPromotionalPopUpViewModel
{
    private const string Picture = "{WEBVIEW_URL}/web/banners/presents_en.png", Asset = "Banner/banner_st_00";
    private const string Page = "{WEBVIEW_URL}/web/news/index.html";

    public static IPromotionalPopUpViewModel Create(
        string textureURL, string textureAssetPath, string webURL, PromotionalPopUpDestination destination) =>
        new MockPromotionalPopUpViewModel(textureURL, textureAssetPath, webURL, destination);

    public static IPromotionalPopUpViewModel Create1() => Create(Picture, Asset, Page, PromotionalPopUpDestination.Shop);
    public static IPromotionalPopUpViewModel Create2() => Create("", Asset, Page, PromotionalPopUpDestination.Shop);
    public static IPromotionalPopUpViewModel Create3() => Create(Picture, Asset, Page, PromotionalPopUpDestination.CardView);
    public static IPromotionalPopUpViewModel Create4() => Create(Picture, Asset, Page, PromotionalPopUpDestination.HeroView);
}
