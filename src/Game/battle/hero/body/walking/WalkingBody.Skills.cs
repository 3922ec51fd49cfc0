/*
 * Turns a card's skill state into an animator state and starts it. Skill only sets the trigger and
 * parameters and leaves the change of state to the animator, while ForceSkill looks up a state
 * hash and cross-fades to it at once. Three tables hold the hashes: a default one and two variants
 * chosen by ForceSkill's flags. A further table leads from the default hashes to clip names.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The animator's states for the cards' skill states.
public abstract partial class WalkingBody
{
    private static readonly Dictionary<MASTER_CARD_ID, int> s_SkillAttackStateDic = new()
    {
        [STATE_FRONTATTACK00] = Skill_FrontAttack00Hash,
        [STATE_FRONTATTACK01] = Skill_FrontAttack01Hash,
        [STATE_AREAATTACK] = Skill_AreaAttackHash,
        [STATE_LONGATTACK] = Skill_LongAttackHash,
        [STATE_TELEPORT] = Skill_TeleportHash,
        [STATE_TELEPORT_ATTACK] = Skill_TeleportAttackHash,
        [STATE_SUPPORT] = Skill_SupportHash,
        [STATE_GUARD] = Skill_GuardHash,
        [STATE_SET] = Skill_SetHash,
    };

    /// <summary>
    /// Has the same keys as the default table, so choosing it never loses a skill. A skill state
    /// added there belongs here too.
    /// </summary>
    private static readonly Dictionary<MASTER_CARD_ID, int> s_SkillAttackStateDic_PJ00 = new()
    {
        [STATE_FRONTATTACK00] = Skill_FrontAttack00_ArHash,
        [STATE_FRONTATTACK01] = Skill_FrontAttack01_ArHash,
        [STATE_AREAATTACK] = Skill_AreaAttack_ArHash,
        [STATE_LONGATTACK] = Skill_LongAttack_ArHash,
        [STATE_TELEPORT] = Skill_Teleport_ArHash,
        [STATE_TELEPORT_ATTACK] = Skill_TeleportAttack_ArHash,
        [STATE_SUPPORT] = Skill_Support_ArHash,
        [STATE_GUARD] = Skill_Guard_ArHash,
        [STATE_SET] = Skill_Set_ArHash,
    };

    /// <summary>
    /// Covers only five skill states. ForceSkill uses it only for those, and teleports, support and
    /// guard come from the other tables.
    /// </summary>
    private static readonly Dictionary<MASTER_CARD_ID, int> s_SkillAttackStateDic_DB00 = new()
    {
        [STATE_FRONTATTACK00] = Skill_FrontAttack00_BigHash,
        [STATE_FRONTATTACK01] = Skill_FrontAttack01_BigHash,
        [STATE_AREAATTACK] = Skill_AreaAttack_BigHash,
        [STATE_LONGATTACK] = Skill_LongAttack_BigHash,
        [STATE_SET] = Skill_Set_BigHash,
    };

    /// <summary>
    /// Keyed by the hashes of the default table only; the _Ar and _Big states have no entry.
    /// </summary>
    private static readonly Dictionary<int, string> s_SkillAttackAnimationClipNameDic = new()
    {
        [Skill_FrontAttack00Hash] = AnimationNames.SkillFrontAttack00,
        [Skill_FrontAttack01Hash] = AnimationNames.SkillFrontAttack01,
        [Skill_AreaAttackHash] = AnimationNames.SkillAreaAttack,
        [Skill_LongAttackHash] = AnimationNames.SkillLongAttack,
        [Skill_TeleportHash] = AnimationNames.SkillTeleport,
        [Skill_TeleportAttackHash] = AnimationNames.SkillTeleportAttack,
        [Skill_SupportHash] = AnimationNames.SkillSupport,
        [Skill_GuardHash] = AnimationNames.SkillGuard,
        [Skill_SetHash] = AnimationNames.SkillSet,
    };

    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below the dictionary
    /// it reads.
    /// </summary>
    public static readonly HashSet<string> s_SkillAttackAnimationClipNames = [.. s_SkillAttackAnimationClipNameDic.Values];

    /// <summary>
    /// Two lookups: STATE_GUARD gives Skill_GuardHash, which gives "skill_guard00". A skill state
    /// missing from the default table throws.
    /// </summary>
    public static string GetAnimationClipNameFromSkillState(int skillState) =>
        s_SkillAttackAnimationClipNameDic[s_SkillAttackStateDic[(MASTER_CARD_ID)skillState]];

    /// <param name="aSkillType">the card's skill state</param>
    /// <param name="aSkillStartType">how long it takes to begin</param>
    public void Skill(int aSkillType, int aSkillStartType)
    {
        // Nothing is cross-faded here, so the skill begins when the animator acts on the trigger.
        trg_skill();
        param_skill_type = aSkillType;
        param_skill_event_type = aSkillStartType;
    }

    /// <summary>
    /// Takes back the trigger set by Skill. The two parameters keep their values.
    /// </summary>
    public void CancelSkill() => Resettrg_skill();

    /// <summary>Straight into the card's strike, whatever the hero is doing.</summary>
    public void ForceSkill(int aSkillType, float aTransitionDuration, bool isBig = false, bool isZerevi = false)
    {
        var skillState = (MASTER_CARD_ID)aSkillType;
        Dictionary<MASTER_CARD_ID, int> states = isZerevi ? s_SkillAttackStateDic_PJ00 : s_SkillAttackStateDic;
        // The big table wins over the other flag where it has the state. With both flags set,
        // STATE_SET gives Skill_Set_BigHash, but STATE_GUARD gives Skill_Guard_ArHash.
        if (isBig && s_SkillAttackStateDic_DB00.ContainsKey(skillState)) states = s_SkillAttackStateDic_DB00;
        // A skill state in none of the chosen tables is ignored, and the parameters stay
        // untouched.
        if (states.TryGetValue(skillState, out int state)) _forceSkill(aSkillType, state, aTransitionDuration);
    }

    private void _forceSkill(int aSkillType, int aStateHash, float aTransitionDuration)
    {
        Model.CrossFade(aStateHash, aTransitionDuration);
        // The trigger is bypassed, so the parameters are set by hand to agree with the state now
        // playing. The start type is 0, as no wind-up comes before the strike.
        param_skill_type = aSkillType;
        param_skill_event_type = 0;
    }

    /// <summary>The clips of the cards' skills.</summary>
    public static class AnimationNames
    {
        /// <summary>
        /// A new clip name must also be entered in s_SkillAttackAnimationClipNameDic, or
        /// s_SkillAttackAnimationClipNames will not contain it.
        /// </summary>
        public const string SkillFrontAttack00 = "skill_front_attack00";
        public const string SkillFrontAttack01 = "skill_front_attack01";
        public const string SkillAreaAttack = "skill_area_attack00";
        public const string SkillLongAttack = "skill_long_attack00";
        public const string SkillTeleport = "skill_teleport00";
        public const string SkillTeleportAttack = "skill_teleport_attack00";
        public const string SkillSupport = "skill_support00";
        public const string SkillGuard = "skill_guard00";
        public const string SkillSet = "skill_set00";
    }
}
