using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>The transition, which any code may play.</summary>
public sealed partial class KySceneManager
{
    /// <summary>One for each <see cref="ETransitionId"/>.</summary>
    public Texture[] m_texTransitionPattern = [];

    /// <summary>One for each <see cref="ETransitionType"/>.</summary>
    public Material[] m_matTransitionMode = [];
    public EMTransition? transition;

    /// <summary>Holds the transition; shown only while there is something to see of it.</summary>
    public SceneObject? m_transitionCanvas;

    private readonly UiEvent m_completeOpen = new(), m_completeClose = new();
    private ETransitionType m_transitionType = ETransitionType.Fade;
    private int m_transitionId = -1;

    /// <summary>The direction of the last play.</summary>
    private bool isOpen;
    private EState m_state = EState.OPEN;

    /// <summary>The end of this play loads the scene, so nothing may cut it off.</summary>
    private bool IsClosingForNextScene => m_state == EState.CLOSING && m_requestNextSceneName.Length > 0;

    public enum EState
    {
        /// <summary>The picture is covered.</summary>
        CLOSE,
        OPENING,
        OPEN,
        CLOSING,
    }

    public enum ETransitionType { Fade, Dot }

    public enum ETransitionId { Simple, Strip }

    public event Action OnTransitionCompleteOpen
    {
        add => m_completeOpen.Add(value);
        remove => m_completeOpen.Remove(value);
    }

    public event Action OnTransitionCompleteClose
    {
        add => m_completeClose.Add(value);
        remove => m_completeClose.Remove(value);
    }

    public ETransitionType TransitionType
    {
        get => m_transitionType;
        set => SetTransitionType(value);
    }

    public int TransitionId
    {
        get => m_transitionId;
        set => SetTransitionId(value);
    }

    /// <summary>What the transition covers the picture with.</summary>
    public Color? CoverColor => transition != null ? transition.Color : null;

    public bool IsOpened() => m_state == EState.OPEN;
    public bool IsClosed() => m_state == EState.CLOSE;
    public bool IsClosing() => m_state == EState.CLOSING;

    /// <summary>Nothing while the scene is being left: the next one uncovers the picture.</summary>
    /// <param name="ignoreTimeScale">it also opens while time is stopped</param>
    public void PlayOpenTransition(bool ignoreTimeScale)
    {
        if (m_state is EState.OPENING or EState.OPEN || IsLeaving || transition == null) return;
        transition.ignoreTimeScale = ignoreTimeScale;
        Play(transition, EState.OPENING);
    }

    public void PlayCloseTransition()
    {
        if (m_state is EState.CLOSING or EState.CLOSE || transition == null) return;
        Play(transition, EState.CLOSING);
    }

    /// <summary>Opens now; the stream gives one value when the picture is clear.</summary>
    public IObservable<Unit> PlayOpenTransitionAsObservable()
    {
        PlayOpenTransition(false);
        return Streams.FromRoutine(() => WaitFor(EState.OPEN));
    }

    /// <summary>Closes now; the stream gives one value when the picture is covered.</summary>
    public IObservable<Unit> PlayCloseTransitionAsObservable()
    {
        PlayCloseTransition();
        return Streams.FromRoutine(() => WaitFor(EState.CLOSE));
    }

    public IObservable<Unit> PlayCloseTransitionBlackAsObservable()
    {
        if (transition != null) transition.SetColor(Color.Black);
        return PlayCloseTransitionAsObservable();
    }

    public IObservable<Unit> PlayCloseTransitionWhiteAsObservable()
    {
        if (transition != null) transition.SetColor(Color.White);
        return PlayCloseTransitionAsObservable();
    }

    /// <summary>For the transition, when it has played.</summary>
    public void OnTransitionComplete()
    {
        if (isOpen)
        {
            m_state = EState.OPEN;
            m_completeOpen.Raise();
            // A listener may have begun to close it again.
            if (m_state == EState.OPEN && m_transitionCanvas != null) m_transitionCanvas.SetActive(false);
            return;
        }
        m_state = EState.CLOSE;
        m_completeClose.Raise();
        LoadRequested();
    }

    public void OnTransitionStart() { }

    /// <summary>Covers the picture at once. Scenes that take time to get ready begin with it.</summary>
    public void SetStateBlackOut()
    {
        if (transition == null || IsClosingForNextScene) return;
        ShowCanvas();
        transition.SetStateBlackOut();
        (isOpen, m_state) = (false, EState.CLOSE);
    }

    public void SetStateBlackOutWithColor(Color color)
    {
        if (transition != null) transition.SetColor(color);
        SetStateBlackOut();
    }

    /// <summary>Clears the picture at once, unless the scene is being left.</summary>
    public void SetStateOpened()
    {
        if (IsLeaving || transition == null || m_transitionCanvas == null || !m_transitionCanvas.ActiveSelf) return;
        transition.SetStateOpened();
        (isOpen, m_state) = (true, EState.OPEN);
        m_transitionCanvas.SetActive(false);
    }

    /// <param name="aDuration">in seconds</param>
    public void SetDuration(float aDuration)
    {
        if (transition != null) transition.duration = aDuration;
    }

    public void SetTransitionType(ETransitionType aType)
    {
        if (aType == m_transitionType || aType < 0 || (int)aType >= m_matTransitionMode.Length) return;
        m_transitionType = aType;
        if (transition != null) transition.ChangeMaterial(m_matTransitionMode[(int)aType]);
    }

    public void SetTransitionId(int aId)
    {
        if (aId == m_transitionId || aId < 0 || aId >= m_texTransitionPattern.Length) return;
        m_transitionId = aId;
        if (transition != null) transition.SetGradationTexture(m_texTransitionPattern[aId]);
    }

    public void SetTransitionDefault()
    {
        SetTransitionType(ETransitionType.Fade);
        SetTransitionId((int)ETransitionId.Simple);
    }

    protected override void StartStep() => SetTransitionDefault();

    /// <summary>The state stands before the play begins: one without a duration ends within the call.</summary>
    private void Play(EMTransition played, EState state)
    {
        ShowCanvas();
        (isOpen, m_state) = (state == EState.OPENING, state);
        played.curve = isOpen ? AnimationCurve.Linear(0, 0, 1, 1) : AnimationCurve.Linear(0, 1, 1, 0);
        played.Play();
    }

    private void ShowCanvas()
    {
        if (m_transitionCanvas != null) m_transitionCanvas.SetActive(true);
    }

    private IEnumerator WaitFor(EState state)
    {
        while (m_state != state) yield return null;
    }
}
