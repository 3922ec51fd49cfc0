namespace Vandrix;

/// <summary>Small changes to pictures that all of the battle's interface makes.</summary>
public static class HudGraphics
{
    /// <summary>Without a sprite the image is hidden, for it would be a bare plate. A late sprite may find the image gone.</summary>
    public static void ShowSprite(this Image image, Sprite? sprite)
    {
        if (image == null) return;
        image.Sprite = sprite;
        image.Enabled = sprite != null;
    }

    /// <summary>For a label whose template names a text: that one does not come any more.</summary>
    public static void ReplaceText(this TextLabel label, string text)
    {
        KyTextReplace? usualText = label.GetComponent<KyTextReplace>();
        if (usualText != null) usualText.Enabled = false;
        label.Text = text;
    }

    public static void SetAlpha(this Graphic graphic, float alpha) => graphic.Color = graphic.Color with { A = alpha };

    /// <summary>The graphic keeps its alpha.</summary>
    public static void Dye(this Graphic graphic, Color color) => graphic.Color = color with { A = graphic.Color.A };

    public static void SetAnchoredY(this RectTransform rect, float y) => rect.AnchoredPosition = rect.AnchoredPosition with { Y = y };

    /// <summary>In degrees, against the clock.</summary>
    public static void SetAngle(this Transform transform, float angle) => transform.LocalEulerAngles = new Vector3(0, 0, angle);

    public static void SetActive(this SceneObject[] objects, bool isActive)
    {
        foreach (SceneObject sceneObject in objects) sceneObject.SetActive(isActive);
    }
}
