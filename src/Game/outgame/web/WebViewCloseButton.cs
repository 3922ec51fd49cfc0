namespace Main.Util;

/// <summary>The button that closes a web page without a frame.</summary>
public sealed class WebViewCloseButton : Component
{
    public Button button = null!;

    public Button CloseButton => button;

    public void SetPosition(Vector3 position) => ((RectTransform)button.Transform).AnchoredPosition = new Vector2(position.X, position.Y);

    public void SetActive(bool isActive) => button.SceneObject.SetActive(isActive);
}
