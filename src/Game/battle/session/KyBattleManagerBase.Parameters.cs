/*
 * Reads rows of the master data into three places: fields of this manager, the shared
 * KyBattleParam.Instance, and, online, KyNetworkController. InitMasterDataParam runs it all and
 * has to come before the properties are asked, which give false or 0 until then. A missing row
 * means something different in each group: off or 0 for the manager's own switches, no change for
 * the shared ones, a default or 0 for the transport. AliveTime and UsesCustomStage are not stored
 * but looked up at each use.
 */
using static Vandrix.vdx_Param_All_ID;

namespace Vandrix;

/// <summary>The switches and tunings that a battle reads from the tables once.</summary>
public abstract partial class KyBattleManagerBase
{
    protected const float DefaultAliveTime = 10;
    private const float DefaultResendInterval = 1;

    private bool m_blockResetLargeDamageTrigger;
    private bool m_fixHeroAnimationEventChangeState;
    private bool m_isAttackReduceObjEnable;
    private float m_limitAttackReduceRate;
    private float m_reduceStartDelay;
    private bool m_bModifyBerserkMove;

    public bool BlockResetLargeDamageTrigger => m_blockResetLargeDamageTrigger;
    public bool FixHeroAnimationEventChangeState => m_fixHeroAnimationEventChangeState;
    public bool IsAttackReduceObjEnable => m_isAttackReduceObjEnable;
    public float LimitAttackReduceRate => m_limitAttackReduceRate;
    public float ReduceStartDelay => m_reduceStartDelay;
    public bool ModifyBerserkMove => m_bModifyBerserkMove;

    /// <summary>
    /// Decides the restricted area as well as the way the stage is set up, so the stage data must
    /// be in place before InitMasterDataParam runs.
    /// </summary>
    protected static bool UsesCustomStage => KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;

    /// <summary>Seconds of silence after which a peer counts as gone.</summary>
    private static float AliveTime => KyMasterDataAll.GetById(BATTLE_TIMEOUT_PARAM)?.param1 ?? DefaultAliveTime;

    public virtual void InitMasterDataParam()
    {
        ReadRestrictedArea();
        ReadOwnSwitches();
        ReadBattleSwitches(KyBattleParam.Instance);
        if (KyNetworkController.IsOnline()) ReadTransportSettings();
    }

    /// <summary>
    /// On is whatever lies above the smallest positive float: 0.5 and 1 are on; 0, a negative value
    /// and a missing row are off.
    /// </summary>
    private static bool IsOn(KyMasterDataAllRecord? row) => row is { param1: > float.Epsilon };

    private static void ReadRestrictedArea()
    {
        // The columns are not in the order of the axes: x is param2, z is param3, and y is param4
        // on a player-made stage but param1 on an arena. Without the row, x and z get the largest
        // float and y the most negative one.
        KyBattleParam.Instance.RESTRICTED_PARAM = KyMasterDataAll.GetById(HR_RESTRICTED_PARAM) is { } row
            ? new Vector3(row.param2, UsesCustomStage ? row.param4 : row.param1, row.param3)
            : new Vector3(float.MaxValue, float.MinValue, float.MaxValue);
    }

    private void ReadOwnSwitches()
    {
        m_blockResetLargeDamageTrigger = IsOn(KyMasterDataAll.GetById(BLOCK_RESET_LARGE_DAMAGE_TRIGGER));
        m_fixHeroAnimationEventChangeState = IsOn(KyMasterDataAll.GetById(FIX_HERO_ANIMATION_EVENT_CHANGE_STATE));
        // Takes exactly 1, unlike IsOn: 2 or 0.5 leaves it off.
        m_bModifyBerserkMove = KyMasterDataAll.GetById(BATTLE_MODIFY_BERSERK_MOVE) is { param1: 1 };

        KyMasterDataAllRecord? reduce = KyMasterDataAll.GetById(BATTLE_ATTACK_REDUCE_OBJECT_ENABLE);
        // The cast drops the fraction, so 1.9 counts as on, while 0.9 and 2 are off.
        m_isAttackReduceObjEnable = reduce is not null && (int)reduce.param1 == 1;
        // Rate and delay are read even when the switch is off; a reader has to ask
        // IsAttackReduceObjEnable too.
        m_limitAttackReduceRate = reduce?.param2 ?? 0;
        m_reduceStartDelay = reduce?.param3 ?? 0;
    }

    /// <summary>Without its row, each of these stays as it is.</summary>
    private static void ReadBattleSwitches(KyBattleParam param)
    {
        // The bar is 1 here, so 0.5 switches it off, where IsOn would take it as on.
        if (KyMasterDataAll.GetById(BATTLE_STEAL_ATTACK_DECISION) is { } steal) param.BATTLE_STEAL_ATTACK_DECISION = steal.param1 >= 1;
        if (KyMasterDataAll.GetById(BATTLE_YUSYA_JUMPATTACK_FIX) is { } jump) param.BATTLE_YUSYA_JUMPATTACK_FIX = IsOn(jump);
        if (KyMasterDataAll.GetById(BATTLE_REDOVIDA_WEAPONCHANGE_FIX) is { } weapon) param.BATTLE_REDOVIDA_WEAPONCHANGE_FIX = IsOn(weapon);
        if (KyMasterDataAll.GetById(BATTLE_PORTAL_CAPTURE_UNMOVABLE_LIMIT_TIME) is { } capture)
        {
            // Both times come from one row, so they change together or not at all.
            param.IGNORE_CANCEL_CAPTURE_LAND_LIMIT_TIME = capture.param1;
            param.IGNORE_CANCEL_CAPTURE_LAND_REST_TIME = capture.param2;
        }
        if (KyMasterDataAll.GetById(BATTLE_POROROCCHO_WARP_ATTACK_NEW_DECISION) is { } warp)
            param.BATTLE_POROROCCHO_WARP_ATTACK_NEW_DECISION = IsOn(warp);
        if (KyMasterDataAll.GetById(BATTLE_OBJID_SYNC_FIX_ALL) is { } ids) param.BATTLE_OBJID_SYNC_FIX_ALL = IsOn(ids);
    }

    private static void ReadTransportSettings()
    {
        KyMasterDataAllRecord? resend = KyMasterDataAll.GetById(PACKET_RESEND_TIMES_LIMIT);
        // An interval of 0 or less is replaced as a missing row is: param2 of 0 gives 1 second,
        // 0.25 stays 0.25.
        float interval = resend is { param2: > float.Epsilon } ? resend.param2 : DefaultResendInterval;
        KyNetworkController.SetPacketResendTimesLimit((int)(resend?.param1 ?? 0));
        KyNetworkController.SetPacketResendInterval(interval);
        // The battle gets the same value as the network controller, default included, so the two
        // can't drift apart.
        KyBattleParam.Instance.BATTLE_PACKET_RESEND_INTERVAL_TIME = interval;

        // The same time limits how long StateSendGameEnd waits for the others, so a change of that
        // row moves both.
        KyNetworkController.SetHeartbeatTimeAlive(AliveTime);

        KyMasterDataAllRecord? over = KyMasterDataAll.GetById(BATTLE_RESEND_OVER_TIMES_LIMIT);
        // Limits are whole numbers with the fraction cut off, 3.7 becoming 3, and a missing row
        // gives 0 for both.
        KyNetworkController.SetResendOverTimesLimit((int)(over?.param1 ?? 0));
        KyNetworkController.SetResendOverNeedUserNum((int)(over?.param2 ?? 0));
    }
}
