namespace Main.Sns;

/// <summary>Pictures of banners and notices, which come from the web.</summary>
internal static class WebPicture
{
    /// <summary>The image shows nothing until the picture is there, and nothing if that cannot be had.</summary>
    /// <param name="box">the picture is made to fit into its preferred size</param>
    public static IDisposable ShowFromWeb(this RawImage image, string url, LayoutElement box)
    {
        image.Enabled = false;
        return WebTextureCache.Instance.LoadTextureAsObservable(url, aForceReload: false).Subscribe(texture =>
        {
            if (texture != null && image != null) image.ShowFitted(texture, box);
        }, static _ => { });
    }

    /// <param name="box">the picture is made to fit into its preferred size</param>
    public static void ShowFitted(this RawImage image, Texture texture, LayoutElement box)
    {
        image.Texture = texture;
        image.Enabled = true;
        image.RectTransform.SizeDelta =
            MainUtility.GetPreserveAspect(box.PreferredWidth, box.PreferredHeight, texture.Width, texture.Height);
    }
}
