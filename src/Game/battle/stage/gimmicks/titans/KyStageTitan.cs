using battle;

namespace Vandrix;

/// <summary>
/// A giant that goes through its motions on a stage. Whoever touches its body is hurt, and worse whoever is below a hand or foot that
/// stamps.
/// </summary>
public sealed partial class KyStageTitan : KyStageTitanBase
{
    /// <summary>Seconds by which a client's motion may differ: as such, and when its next state, or the host's, is near.</summary>
    private const float Drift = 1.25f, HostAhead = 2;

    public TITAN_ID m_titanId;

    /// <summary>Names its package of effects and its bank of sounds.</summary>
    public string m_shortName = "titan00";

    /// <summary>Its motions, in the order in which they follow each other, round and round.</summary>
    public string[] m_stateNames = [];

    private readonly List<int> m_stateList = [];
    private readonly Dictionary<int, StageTitanStateInfo> m_dicStageTitanInfo = [];
    private KyBattleHeroAnimation? m_heroAnim;
    private bool m_trgEnd;

    /// <summary>Also their ids as objects of the battle.</summary>
    public enum TITAN_ID { INVALID = 0, ZAZO = 10, VUVOD = 20 }

    public int TitanId => (int)m_titanId;
    public int CurrentAnimatorStateHash => Reading.Hash;
    public float CurrentAnimatorNormalizedTime => Reading.NormalizedTime;
    public float CurrentAnimatorRestTime => Reading.Rest;
    public float CurrentAnimatorLength => Reading.Length;
    public int CurrentAnimatorStateHashForSync => CurrentAnimatorStateHash;
    public float CurrentAnimatorNormalizedTimeForSync => CurrentAnimatorNormalizedTime;

    private AnimatorReading Reading => AnimatorReading.Of(animator);

    public Transform? GetBoneTransform(HumanBone bone) => animator == null ? null : animator.GetBone(bone);

    /// <summary>0 for a state that is not among its motions.</summary>
    public int GetPrevNameHash(int hash) => m_dicStageTitanInfo.TryGetValue(hash, out StageTitanStateInfo? state) ? state.prevHash : 0;

    /// <inheritdoc cref="GetPrevNameHash"/>
    public int GetNextNameHash(int hash) => m_dicStageTitanInfo.TryGetValue(hash, out StageTitanStateInfo? state) ? state.nextHash : 0;

    /// <summary>Which of its motions it is in, counted from 0, how far, and how many there are; none before and after the game.</summary>
    internal (int Motion, float Time, int Count)? GetRound()
    {
        AnimatorReading reading = Reading;
        int motion = m_stateList.IndexOf(reading.Hash);
        return motion < 0 ? null : (motion, MathF.Min(reading.NormalizedTime, 1), m_stateList.Count);
    }

    /// <summary>Follows the host, unless both will be in the same motion in a moment.</summary>
    public void SyncInfo(structure.StageTitanSyncInfo info)
    {
        int own = CurrentAnimatorStateHash, host = info.animationHash;
        if (own != host)
        {
            if (own != 0 && own == GetPrevNameHash(host) && CurrentAnimatorRestTime < Drift) return;
            if (own != 0 && own == GetNextNameHash(host) && info.animationTimeRest < HostAhead) return;
        }
        else if (MathF.Abs(CurrentAnimatorNormalizedTime - info.animationTimeNormal) * CurrentAnimatorLength < Drift) return;
        if (animator != null) animator.Play(host, 0, info.animationTimeNormal);
    }

    protected override void onAwake()
    {
        base.onAwake();
        m_heroAnim = GetComponent<KyBattleHeroAnimation>();
        if (m_heroAnim != null)
        {
            m_heroAnim.SetEventReciver(this);
            m_heroAnim.SetCustomReceiver(this);
            m_heroAnim.SetFootstepParam(Transform);
        }
        SetObjectInfo(TARGET_TYPE.TITAN, TitanId, (int)EGroupId.Free, 0);
    }

    protected override void onStart()
    {
        base.onStart();
        m_rootEmitter = m_effectEmitterPos = Transform;
        KyBattleFactory.LoadHeroEffect(m_shortName, null);
        KyAudioManager.LoadSE(m_shortName);
        m_stateList.AddRange(m_stateNames.Select(Animator.StringToHash));
        foreach ((int i, int hash) in m_stateList.Index())
        {
            int next = m_stateList[(i + 1) % m_stateList.Count], before = m_stateList[(i + m_stateList.Count - 1) % m_stateList.Count];
            m_dicStageTitanInfo[hash] = new StageTitanStateInfo(hash, before, next);
        }
        StartRoutine(RegistFxNohitColliderRoutine());
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        if (KyBattleController.IsGameResultCutEnded && !m_trgEnd)
        {
            trg_end();
            m_trgEnd = true;
        }
        if (m_atkRateList.Count > 0) Stamp();
    }

    private System.Collections.IEnumerator RegistFxNohitColliderRoutine()
    {
        while (KyBattleController.StageManager == null || KyBattleController.StageManager.LoadedStage == null) yield return null;
        KyBattleController.StageManager.RegistFxNohitCollider(GetComponentsInChildren<Collider>());
    }

    /// <summary>One of its motions, with its neighbours.</summary>
    private sealed record StageTitanStateInfo(int nameHash, int prevHash, int nextHash);
}
