namespace Vandrix;

/// <summary>Pictures and labels.</summary>
public static partial class KyGameUtility
{
    public static Sprite? ConvertTextureToSprite(Texture? texture) => texture == null ? null : Sprite.FromTexture(texture);

    /// <summary>What was loaded under a picture's name, as a sprite; none for anything that is no picture.</summary>
    public static Sprite? GetSprite(EngineObject? loaded) => loaded switch
    {
        Sprite sprite => sprite,
        Texture texture => ConvertTextureToSprite(texture),
        _ => null,
    };

    /// <summary>The sprite that a template shows.</summary>
    public static Sprite? GetSpriteFromAtlasSceneObject(SceneObject? template)
    {
        Image? image = template == null ? null : template.GetComponent<Image>();
        return image == null ? null : image.Sprite;
    }

    public static Color GetImageRgba(Image? image, float alpha) => (image == null ? Color.White : image.Color) with { A = alpha };

    public static void SetTextAndTextColor(TextLabel? label, string text, Color color)
    {
        if (label != null) (label.Text, label.Color) = (text, color);
    }

    public static void SetSpriteToImageList(Image[]? images, Sprite? sprite)
    {
        foreach (Image image in images ?? []) image.Sprite = sprite;
    }

    public static void SetIsImageSceneObjectActiveArray(Image[]? images, bool active)
    {
        foreach (Image image in images ?? []) image.SceneObject.SetActive(active);
    }

    /// <summary>That of the first root canvas among the object and what lies below it.</summary>
    public static Camera? GetCanvasCamera(SceneObject sceneObject)
    {
        Canvas? root = Array.Find(sceneObject.GetComponentsInChildren<Canvas>(), static canvas => canvas.IsRoot);
        return root == null ? null : root.WorldCamera;
    }
}
