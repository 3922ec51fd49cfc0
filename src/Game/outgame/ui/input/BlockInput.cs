using System.Reactive;

namespace Vandrix;

/// <summary>
/// Lies over the interface and swallows its touches for as long as anybody wants that. Whoever asks for a block releases it again.
/// </summary>
public sealed class BlockInput : Component
{
    /// <summary>Taps on the blocker itself, if it has a button.</summary>
    public readonly Signal<Unit> ClickOnBlock = new();
    private int m_blockCnt;

    public void SetBlock(bool b)
    {
        m_blockCnt = Math.Max(0, m_blockCnt + (b ? 1 : -1));
        Show();
    }

    /// <summary>A block that ends by itself after so many seconds, like the movements that it is for.</summary>
    public void SetBlockByTween(float aBlocktime)
    {
        SetBlock(true);
        Streams.Timer(aBlocktime, Streams.RealTime).Subscribe(_ =>
        {
            if (this != null) SetBlock(false);
        });
    }

    public bool IsBlocking() => SceneObject.ActiveSelf;

    protected override void CreationStep()
    {
        Show();
        MessageBroker.Default.Receive<RequestPrintBlonkInputCount>().Subscribe(_ => Log.Info($"{Name}: {m_blockCnt} blocks")).BindTo(this);
    }

    protected override void StartStep()
    {
        var button = GetComponent<Button>();
        if (button != null) button.Click.Add(() => ClickOnBlock.OnNext(Unit.Default));
    }

    private void Show() => SceneObject.SetActive(m_blockCnt > 0);
}
