using System.Collections;
using structure;

namespace Vandrix;

// The stick: taken from the player and noted for the copies, which play it again.
public partial class KyBattleHeroControl
{
    private const int MostWaitingInputs = 256;

    private Routine? m_inputReplay;

    // PERF: inputs come and go several times a second for each copy, and each would need a new node.
    private readonly LinkedList<Stick> m_spareInputNodes = [];

    /// <summary>For how long the oldest input that waits has steered, in seconds.</summary>
    private float m_inputPlayed;

    /// <param name="aRot">the direction in coarse steps: while it stays, the input counts as the same</param>
    public void SetMoveDir(Vector3 aDir, bool aIsDash, int aRot)
    {
        bool isCapturing = m_hero.IsReady() && m_hero.IsLandCapturing();
        if (aIsDash && InvalidHeroAction && !isCapturing) return;
        if (IsNonControllableAI()) TakeInput(Vector3.Zero, false);
        else TakeInput(aDir, aIsDash);

        // The hold of a hero action travels by messages of its own.
        bool isHoldingAction = !m_hasDash && IsHeroActionEnabled && !isCapturing;
        if (KyBattleController.IsOnline && IsManual && !isHoldingAction) RecordInput(aRot);
    }

    public void SetIsInputDash(bool isDash) => m_isInputDash = isDash;
    public bool IsInputSkillAttack() => m_requestCardSlot >= 0 || m_reservedExecCardSlotQueue.Count > 0;
    public bool IsInputSpecialAttack() => m_trgSpecialAttack;
    public void InputBackStep() => m_trgBackStep = true;
    public void SetExecSkillJumpAttack() => m_trigSkillJumpAttack = true;

    public void BackStep()
    {
        if (!KyBattleController.IsGameResultCutting) m_hero.BackStep();
    }

    public void ResetInputBuffer()
    {
        while (m_stickInputList.First is { } node) DropInput(node);
        m_curInput = null;
    }

    public void StopInputSync()
    {
        StopRoutine(m_inputReplay);
        m_inputReplay = null;
    }

    /// <summary>The computer takes a copy over: the stick that its owner held last must not go on steering it.</summary>
    public void ForgetOwnersInput()
    {
        ResetInputBuffer();
        StopInputSync();
        TakeInput(Vector3.Zero, false);
    }

    public void ResetInputSync()
    {
        ResetInputBuffer();
        m_inputPlayed = 0;
        if (IsLocalPlayer) StopInputSync();
        else if (m_inputReplay is not { IsRunning: true }) m_inputReplay = StartRoutine(StateInputExec());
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
        while (IsWaitingForGameStart) yield return null;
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
