using System.Reactive.Disposables;

namespace Vandrix;

/// <summary>Pictures that come from the content server.</summary>
internal static class LoadedPicture
{
    /// <summary>The image shows nothing until the picture is there. Who disposes of the answer leaves it so.</summary>
    /// <param name="known">the picture, where the caller has it already</param>
    public static IDisposable ShowLoaded(this Image image, string? path, Sprite? known = null)
    {
        image.Show(known);
        return known != null || path is null
            ? Disposable.Empty
            : YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(path, true).Subscribe(image.Show);
    }

    /// <summary>For a picture that comes later, when the image may be gone. Without a picture it shows nothing.</summary>
    public static void Show(this Image image, Sprite? sprite)
    {
        if (image != null) (image.Sprite, image.Enabled) = (sprite, sprite != null);
    }
}
