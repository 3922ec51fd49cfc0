namespace Network.WebSocket;

/// <summary>A plain message and a loading mark, for scenes that do without the dialogs.</summary>
public sealed class SocketErrorCanvas : Component
{
    public Canvas canvas = null!;
    public Button closeButton = null!;
    public TextLabel errorMessage = null!;
    public SceneObject loading = null!;

    /// <summary>On any thread.</summary>
    public void ShowErrorDialog(string msg) => MainThread.Post(() =>
    {
        if (IsDestroyed) return;
        errorMessage.Text = msg;
        canvas.SceneObject.SetActive(true);
    });

    public void Loading(bool b) => loading.SetActive(b);

    protected override void StartStep()
    {
        closeButton.Click.Add(() => canvas.SceneObject.SetActive(false));
        Loading(false);
    }
}
