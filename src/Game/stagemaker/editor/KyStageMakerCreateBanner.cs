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
        var target = new RenderTexture(bannerWidth, bannerHeight);
        var picture = new Texture2D(bannerWidth, bannerHeight);
        Camera camera = maker.GetComponentInChildren<Camera>()!;
        camera.TargetTexture = target;
        camera.Render();
        picture.ReadPixels(target);
        camera.TargetTexture = null;
        EngineObject.DestroyNow(target);
        EngineObject.Destroy(maker);
        builder.PostBannerRender();
        return picture;
    }
}
