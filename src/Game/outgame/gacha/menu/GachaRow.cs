using System.Reactive.Disposables;
using Network.WebSocket;

namespace Main.Abatar;

/// <summary>What the rows of both lists of gachas show alike.</summary>
internal static class GachaRow
{
    public static void ShowParent(this Component part, bool isShown) => part.Transform.Parent!.SceneObject.SetActive(isShown);

    /// <param name="url">none for a gacha without a banner</param>
    /// <param name="arrived">called when the picture is there</param>
    public static IDisposable ShowBanner(RawImage banner, string? url, Action? arrived = null)
    {
        banner.SceneObject.SetActive(url is not null);
        banner.Enabled = false;
        if (url is null) return Disposable.Empty;
        return WebTextureCache.Instance.LoadUntilThere(url).Subscribe(texture =>
        {
            banner.Texture = texture;
            banner.SetNativeSize();
            banner.Enabled = true;
            arrived?.Invoke();
        });
    }

    public static string? BannerUrl(int image) => image == 0 ? null : MainUtility.ReplaceWebViewURL(TEXT_GROUP_INDEX.GACHA, image);

    /// <summary>A gacha that comes round has no end to tell.</summary>
    public static void ShowEnd(TextLabel label, int rotation, long endTicks)
    {
        label.SceneObject.SetActive(rotation == 0);
        label.Text = rotation == 0 ? ServerDateTime.FromUnixTimeTicks(endTicks).Format06() : "";
    }

    /// <param name="text">none hides the balloon</param>
    public static void ShowBalloon(TextLabel label, string? text)
    {
        label.ShowParent(text is not null);
        label.Text = text ?? "";
    }
}
