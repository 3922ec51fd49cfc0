using Main.Common;

namespace Main;

/// <summary>Follows one kind of invitation as soon as the player is free for it.</summary>
/// <typeparam name="TDetection">the message that tells of a new one</typeparam>
public abstract class UrlSchemeInviteController<TDetection>
{
    private IDisposable? m_waiting;

    /// <summary>The host of a room stays there.</summary>
    public bool CanInvoke => IsPending && !MainViewArgs.Instance.ArenaRoomHost && !MainViewArgs.Instance.CustomRoomHost;

    protected abstract bool IsPending { get; }

    public void StartObserve(Component owner) => MessageBroker.Default.Receive<TDetection>().Subscribe(_ =>
    {
        if (CanInvoke) InvokeSafe(owner);
    }).BindTo(owner);

    public void InvokeSafe(Component owner) => m_waiting ??= UrlSchemeUtility.InvokeSafeAsObservable().Subscribe(_ =>
    {
        m_waiting = null;
        Invoke();
    }).BindTo(owner);

    public abstract void Invoke();
}
