/*
 * Renders a copy of the builder's banner template through the copy's camera into a 900 by 180
 * texture, after the builder hides decoration and hero and before it shows them again.
 */
namespace Vandrix;

/// <summary>Takes the wide picture of a stage that lists show.</summary>
public static class KyStageMakerCreateBanner
{
    private const int bannerWidth = 900, bannerHeight = 180;

    public static Texture2D CreateBanner()
    {
        KyStageMakerBuildManager builder = KyStageMakerBuildManager.Instance;
        builder.OnPreBannerRender();
        SceneObject maker = EngineObject.Copy(builder.MakeBannerTemplate);
        Texture2D picture = StageMakerObjects.TakePicture(maker.GetComponentInChildren<Camera>()!, bannerWidth, bannerHeight);
        EngineObject.Destroy(maker);
        builder.PostBannerRender();
        return picture;
    }
}
