namespace Vandrix;

/// <summary>The lounge's name at the upper edge, with a lock while it needs a password.</summary>
public sealed class KyLobbyGuiHeaderController : Component
{
    public TextLabel m_txtRoomName = null!;
    public SceneObject m_goLockIcon = null!;

    public void Init(string aRoomName, bool aIsLock)
    {
        m_txtRoomName.Text = aRoomName;
        SetLockMark(aIsLock);
    }

    public void SetLockMark(bool aIsEnable) => m_goLockIcon.SetActive(aIsEnable);
}
