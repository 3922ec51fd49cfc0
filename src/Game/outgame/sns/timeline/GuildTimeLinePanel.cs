using System.Reactive;
using structure;

namespace Main.Sns.Follow;

/// <summary>The posts of one of the player's guilds.</summary>
public sealed class GuildTimeLinePanel : Component
{
    public Button m_btnGuildInfo = null!;

    public IObservable<Unit> ReloadTweet(int aGuildId, bool aReload) => throw new NotSupportedException();
    public void AddNewTweet(GuildTweetInfo tweet, bool isReply) => throw new NotSupportedException();
    public void RemoveInviteItem(ETweetType aTweetType, int aRoomId, int aGuildId) => throw new NotSupportedException();
    public void RemoveInviteItem(ETweetType aTweetType, long aRoomId, int aGuildId) => throw new NotSupportedException();
    public void BeforeDisplay() => m_btnGuildInfo.SceneObject.SetActive(false);
    public void BeforeDisplayOnBack() { }
}
