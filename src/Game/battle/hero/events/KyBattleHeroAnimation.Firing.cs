namespace Vandrix;

// Works out which span of each playing clip the animator has crossed in a frame, over loops, cuts and cross-fades.
// A new state fires from the frame after it has appeared: by then the hero's control has cleared away what the old one left.
public sealed partial class KyBattleHeroAnimation
{
    private readonly List<ClipInfo> clipsBuffer = [];
    private LayerProgress[] m_layers = [];
    private bool isNewDecision;

    // A state's length reads as infinite during a hit stop, so it is noted before.
    private bool m_isHitStop;
    private int m_animatorStateShortNameHash;
    private float m_animatorStateLength;

    /// <summary>For after the animator has got another controller: nothing of the old one's clips fires any more.</summary>
    public void OnChangeAnimatorController() => m_layers = new LayerProgress[m_animator == null ? 0 : m_animator.LayerCount];

    /// <summary>The body calls it just before it holds the animator.</summary>
    public void SetAnimatorStateLength()
    {
        StateInfo state = m_animator.GetCurrentState(0);
        if (!float.IsFinite(state.Length)) return;
        m_isHitStop = true;
        m_animatorStateShortNameHash = state.ShortNameHash;
        m_animatorStateLength = state.Length;
    }

    public void ResetAnimatorStateLength()
    {
        m_isHitStop = false;
        m_animatorStateShortNameHash = 0;
        m_animatorStateLength = 0;
    }

    private void NoteBeforeAdvance(int index)
    {
        ref LayerProgress layer = ref m_layers[index];
        StateInfo current = m_animator.GetCurrentState(index);
        if (current.ShortNameHash != layer.m_preStateHash) layer.Enter(current.ShortNameHash);
        layer.m_isPreInTransition = m_animator.IsInTransition(index) && m_animator.IsAnyStateTransition(index);
    }

    private void UpdateEvent(float dt)
    {
        for (int index = 0; index < m_layers.Length; index++)
        {
            FireCurrentState(index, dt);
            FireNextState(index);
        }
        ResetAnimatorStateLength();
    }

    private void FireCurrentState(int index, float dt)
    {
        ref LayerProgress layer = ref m_layers[index];
        StateInfo state = m_animator.GetCurrentState(index);
        bool hasFadedIn = layer.m_preNextStateHash == state.ShortNameHash && !m_animator.IsInTransition(index);
        bool isOther = state.ShortNameHash != layer.m_preStateHash;
        bool hasEntered = isOther || hasFadedIn || state.NormalizedTime < layer.m_preAnimTimes;
        if (isOther && !layer.m_isPreInTransition) FinishLastClip(ref layer, dt);
        if (hasEntered) layer.Enter(state.ShortNameHash);
        if (!m_animator.IsInTransition(index)) ReportState(index, state);

        float from = layer.m_preAnimTimes;
        if (state.NormalizedTime <= from || (hasEntered && !hasFadedIn)) return;
        m_animator.GetCurrentClips(index, clipsBuffer);
        layer.m_preAnimTimes = state.NormalizedTime;
        layer.m_preExecuteClip = GetMostWeightAnimationClip(clipsBuffer);
        layer.m_preExecuteStateInfo = state with { Length = _checkAndFixAnimatorStateLength(state) };
        UpdateEvent(state, layer.m_preExecuteClip, state.NormalizedTime, from, isLeaving: m_animator.IsInTransition(index));
    }

    private void FireNextState(int index)
    {
        ref LayerProgress layer = ref m_layers[index];
        if (!m_animator.IsInTransition(index))
        {
            layer.m_preNextStateHash = 0;
            return;
        }
        StateInfo next = m_animator.GetNextState(index);
        ReportState(index, next);
        float from = layer.m_preNextAnimTimes;
        bool goesOn = next.ShortNameHash == layer.m_preNextStateHash && next.NormalizedTime >= from;
        layer.m_preNextStateHash = next.ShortNameHash;
        layer.m_preNextAnimTimes = goesOn ? next.NormalizedTime : 0;
        if (!goesOn || next.NormalizedTime <= from) return;
        m_animator.GetNextClips(index, clipsBuffer);
        UpdateEvent(next, GetMostWeightAnimationClip(clipsBuffer), next.NormalizedTime, from, isLeaving: false);
    }

    /// <summary>A state that has ended in this frame still went a frame further; what lies there fires, up to the clip's end.</summary>
    private void FinishLastClip(ref LayerProgress layer, float dt)
    {
        if (layer.m_preExecuteClip == null) return;
        float end = MathF.Min(1, layer.m_preAnimTimes + dt / layer.m_preExecuteStateInfo.Length);
        if (end > layer.m_preAnimTimes)
            UpdateEvent(layer.m_preExecuteStateInfo, layer.m_preExecuteClip, end, layer.m_preAnimTimes, isLeaving: true);
        if (KyBattleController.IsFixHeroAnimationEventChangeState) layer.m_preExecuteClip = null;
    }

    private void ReportState(int index, StateInfo state)
    {
        if (OnChangeState is null || m_layers[index].m_lastStateHash == state.ShortNameHash) return;
        m_layers[index].m_lastStateHash = state.ShortNameHash;
        OnChangeState(index, state);
    }

    private float _checkAndFixAnimatorStateLength(StateInfo state) =>
        float.IsInfinity(state.Length) && m_isHitStop && state.ShortNameHash == m_animatorStateShortNameHash
            ? m_animatorStateLength
            : state.Length;

    /// <summary>Fires what lies after one time, in passes of the clip, and up to another. The very first span includes frame 0.</summary>
    /// <param name="isLeaving">the face belongs to the next state already, which would keep what this one still showed</param>
    private void UpdateEvent(StateInfo info, AnimationClip? clip, float cur_time, float pre_time, bool isLeaving)
    {
        if (clip == null || GetAnimationEventList(clip) is not { } events) return;
        float frames = clip.Length * clip.FrameRate;
        float from = pre_time * frames;
        float to = isNewDecision ? cur_time * frames : (float)(from + ((double)cur_time * frames - from));
        float fromInPass = pre_time % 1 * frames, toInPass = cur_time % 1 * frames;
        bool isFirst = pre_time == 0, isWrapped = (int)cur_time > (int)pre_time;

        for (int i = 0, count = events.Count; i < count; i++)
        {
            float frame = events[i].time;
            bool fires;
            if (!info.IsLooping || events[i].IsEventFlag(EventFlag.Once)) fires = (isFirst || frame > from) && frame <= to;
            else if (isWrapped) fires = frame > fromInPass || frame <= toInPass;
            else fires = (isFirst || frame > fromInPass) && frame <= toInPass;
            if (fires && !(isLeaving && events[i] is HeroFacialEvent { set_type: HeroFacialEvent.Type.Set })) DoEvent(events[i]);
        }
    }

    /// <summary>Up to where the events of one layer have fired.</summary>
    private struct LayerProgress
    {
        // The state that plays, and the one that is being faded in. Times are in passes.
        public int m_preStateHash, m_preNextStateHash;
        public float m_preAnimTimes, m_preNextAnimTimes;

        /// <summary>The state is being broken off from outside, so the rest of its clip is not heard.</summary>
        public bool m_isPreInTransition;

        // Of the last span that fired.
        public StateInfo m_preExecuteStateInfo;
        public AnimationClip? m_preExecuteClip;

        /// <summary>The last one that listeners were told.</summary>
        public int m_lastStateHash;

        /// <summary>What has fired of a state while it was faded in stays fired.</summary>
        public void Enter(int stateHash)
        {
            m_preAnimTimes = stateHash == m_preNextStateHash ? m_preNextAnimTimes : 0;
            m_preStateHash = stateHash;
            m_preNextStateHash = 0;
            m_preNextAnimTimes = 0;
        }
    }
}
