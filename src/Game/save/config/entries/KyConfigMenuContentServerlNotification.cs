using common;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Which notices the server sends. The player changes copies; what differs goes to the server when the menu closes.</summary>
public sealed class KyConfigMenuContentServerlNotification : KyConfigMenuContentBase
{
    public TextLabel m_textTweetReply = null!;

    /// <summary>The option's row.</summary>
    public SceneObject m_goTweetReply = null!;
    private readonly List<PushOptionInfo> m_pushOptionList = [];

    private PushOptionInfo? TweetReply => m_pushOptionList.Find(static copy => copy.option == PushOptionInfo.Option.OPTION_TWEETREPLY);

    public override void Open() => TakeCopies();

    public override void Close()
    {
        List<PushOptionInfo> changed = m_pushOptionList.FindAll(
            static copy => ObservableUserData.PushOption.Get((int)copy.option) is { } cached && cached.on != copy.on);
        if (changed.Count == 0) return;
        var request = new message.ReqSetPushOptionInfoList();
        request.pushOptionList.AddRange(changed);
        // The cache outlives the scene, so the answer is awaited beyond it. The channel tells the player of failures.
        ObservableSocket.Request(request).Subscribe(_ => OnStored(changed), static _ => { });
    }

    public void OnButtonTweetReply()
    {
        bool isOn = TweetReply is not { on: true };
        TweetReply?.on = isOn;
        ConfigRows.ShowFlag(m_textTweetReply, isOn);
    }

    protected override void _onStart() => ConfigRows.ShowAtStart(this, Show);

    private void OnStored(List<PushOptionInfo> changed)
    {
        foreach (PushOptionInfo option in changed) ObservableUserData.PushOption.Put(option);
        // A menu that was opened again meanwhile holds the old values, and would send them back as a change.
        if (!IsDestroyed) TakeCopies();
    }

    private void TakeCopies()
    {
        m_pushOptionList.Clear();
        m_pushOptionList.AddRange(
            ObservableUserData.PushOption.List().Select(static cached => new PushOptionInfo { option = cached.option, on = cached.on }));
        Show();
    }

    private void Show() => ConfigRows.ShowFlag(m_textTweetReply, TweetReply is { on: true });
}
