using System.Collections;
using structure;

namespace Vandrix;

/// <summary>The stick: taken from the player and noted for the copies, which play it again.</summary>
public sealed class HeroStick(KyBattleHeroControl control) : HeroTopic(control)
{
    private const int MostWaitingInputs = 256;

    private Vector3 m_moveDir;
    private bool m_isInputMove, m_isInputDash, m_hasDash, m_trgBackStep;
    private Stick? m_curInput;
    private int m_stickInputIndex;

    /// <summary>The owner's input that is not sent yet, or a copy's that is not played yet.</summary>
    private readonly LinkedList<Stick> m_stickInputList = [];

    private Routine? m_inputReplay;

    // PERF: inputs come and go several times a second for each copy, and each would need a new node.
    private readonly LinkedList<Stick> m_spareInputNodes = [];

    /// <summary>For how long the oldest input that waits has steered, in seconds.</summary>
    private float m_inputPlayed;

    /// <summary>Level, and 0 while the stick rests.</summary>
    public Vector3 MoveDir => m_moveDir;
    public bool IsInputMove => m_isInputMove;
    public bool IsInputDash => m_isInputDash;

    /// <summary>Whether the dash button makes this hero dash.</summary>
    public bool HasDash => m_hasDash;

    /// <summary>The hero runs where the stick does not point.</summary>
    public bool InverseInput => Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_INVERSE_INPUT);
    public bool IsBackStepAsked => m_trgBackStep;
    public IReadOnlyCollection<Stick> Buffer => m_stickInputList;

    /// <summary>To be called when the hero's animator is there.</summary>
    public void Begin() => m_hasDash = Hero.HasDash();

    public override void Forget(Moment moment)
    {
        if (moment == Moment.Frame) m_trgBackStep = false;
    }

    /// <param name="aRot">the direction in coarse steps: while it stays, the input counts as the same</param>
    public void SetMoveDir(Vector3 aDir, bool aIsDash, int aRot)
    {
        bool isCapturing = Hero.IsReady() && Hero.IsLandCapturing();
        if (aIsDash && Control.InvalidHeroAction && !isCapturing) return;
        if (Control.IsNonControllableAI()) Release();
        else TakeInput(aDir, aIsDash);

        // The hold of a hero action travels by messages of its own.
        bool isHoldingAction = !m_hasDash && Control.IsHeroActionEnabled && !isCapturing;
        if (KyBattleController.IsOnline && Control.IsManual && !isHoldingAction) RecordInput(aRot);
    }

    public void SetIsInputDash(bool isDash) => m_isInputDash = isDash;
    public void InputBackStep() => m_trgBackStep = true;

    /// <summary>As if the player had let go.</summary>
    public void Release() => TakeInput(Vector3.Zero, false);

    public void ResetInputBuffer()
    {
        while (m_stickInputList.First is { } node) DropInput(node);
        m_curInput = null;
    }

    public void StopInputSync()
    {
        Control.StopRoutine(m_inputReplay);
        m_inputReplay = null;
    }

    /// <summary>The computer takes a copy over: the stick that its owner held last must not go on steering it.</summary>
    public void ForgetOwnersInput()
    {
        ResetInputBuffer();
        StopInputSync();
        Release();
    }

    public void ResetInputSync()
    {
        ResetInputBuffer();
        m_inputPlayed = 0;
        if (Control.IsLocalPlayer) StopInputSync();
        else if (m_inputReplay is not { IsRunning: true }) m_inputReplay = Control.StartRoutine(StateInputExec());
    }

    /// <summary>Gives a copy its owner's newest input. What is older and not played yet is dropped.</summary>
    public void MergeInput(List<Stick> received)
    {
        if (received.Count == 0 || received.Exists(IsBroken)) return;
        int firstId = received[0].id;
        while (m_stickInputList.First is { } node && node.Value.id < firstId) DropInput(node);
        if (m_stickInputList.Count == 0) ResetInputSync();
        else if (m_stickInputList.First!.Value.id == firstId) DropInput(m_stickInputList.First);
        for (int i = received.Count - 1; i >= 0; i--) m_stickInputList.AddFirst(NodeFor(received[i]));
        while (m_stickInputList.Count > MostWaitingInputs) DropInput(m_stickInputList.Last!);

        static bool IsBroken(Stick stick) => !float.IsFinite(stick.timer) || !(MathF.Abs(stick.x) + MathF.Abs(stick.z) <= 2);
    }

    private LinkedListNode<Stick> NodeFor(Stick input)
    {
        if (m_spareInputNodes.First is not { } node) return new LinkedListNode<Stick>(input);
        m_spareInputNodes.RemoveFirst();
        node.Value = input;
        return node;
    }

    private void DropInput(LinkedListNode<Stick> node)
    {
        m_stickInputList.Remove(node);
        m_spareInputNodes.AddFirst(node);
    }

    private void TakeInput(Vector3 direction, bool isDash)
    {
        m_moveDir = direction;
        m_isInputDash = isDash;
        m_isInputMove = direction.LengthSquared() > float.Epsilon;
    }

    private void RecordInput(int rot)
    {
        if (m_curInput is null || m_curInput.rot != rot || m_curInput.isDash != m_isInputDash)
        {
            m_curInput = new Stick { id = ++m_stickInputIndex, rot = rot, x = m_moveDir.X, z = m_moveDir.Z, isDash = m_isInputDash };
            m_stickInputList.AddLast(NodeFor(m_curInput));
        }
        m_curInput.timer += KyGameTimer.System.unscaledDeltaTime;
    }

    /// <summary>Each input steers for as long as it did at its owner's; the last one until there is a newer one.</summary>
    private IEnumerator StateInputExec()
    {
        while (Control.IsWaitingForGameStart) yield return null;
        while (true)
        {
            while (m_stickInputList.Count > 1 && m_inputPlayed >= m_stickInputList.First!.Value.timer)
            {
                m_inputPlayed -= m_stickInputList.First.Value.timer;
                DropInput(m_stickInputList.First);
            }
            if (m_stickInputList.First?.Value is { } input)
            {
                TakeInput(new Vector3(input.x, 0, input.z), input.isDash);
                m_inputPlayed += KyGameTimer.System.unscaledDeltaTime;
            }
            yield return null;
        }
    }
}
