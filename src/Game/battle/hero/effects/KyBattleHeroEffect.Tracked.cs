namespace Vandrix;

// Effects that last until somebody ends them: the auras of guards, and those that are kept under an id.
public sealed partial class KyBattleHeroEffect
{
    private const int NormalOut = 0, BreakOut = 1;

    private readonly Dictionary<int, StackableEffect> m_guardEffects = [];
    private readonly Dictionary<string, StackableEffect> m_generalEffects = [];
    private readonly Dictionary<string, SceneObject> m_simpleGeneralEffects = [];
    private readonly Stack<StackableEffect> stackableEffectStack = [];

    /// <summary>One guard of that skill has ended; its aura goes with the last one.</summary>
    public void PlayDefaultGuardOutEffect(int aSkillRecordId)
    {
        if (m_guardEffects.TryGetValue(aSkillRecordId, out StackableEffect? aura) && --aura.Stack <= 0)
            End(m_guardEffects, aSkillRecordId, NormalOut, ignoresTimeScale: false);
    }

    public void PlayBreakGuardOutEffect(int aSkillRecordId, string? aSeName)
    {
        if (End(m_guardEffects, aSkillRecordId, BreakOut, ignoresTimeScale: false))
            KyAudioManager.PlaySe3D(aSeName, m_rootEmitter.Position);
    }

    /// <summary>Of the skill's longest guard, in seconds.</summary>
    public float GetGuardSkillDuration(KySkillParamGrowth aSkillParam)
    {
        float longest = 0;
        var effect = new KySkillParamGrowth.Parameter();
        for (int i = 0; aSkillParam.GetSkillParam(i, ref effect); i++)
            if ((MASTER_CARD_ID)effect.skillType
                is MASTER_CARD_ID.SKILL_GUARD or MASTER_CARD_ID.SKILL_DAMEGE_TO_LIFE or MASTER_CARD_ID.SKILL_DAMAGE_TO_ATTACK)
                longest = MathF.Max(longest, effect.param1);
        return longest;
    }

    /// <summary>The effect takes the place of the one that the id had.</summary>
    /// <param name="isWorldParent">without a bone it has no parent, and not the hero</param>
    public SceneObject? CreateTrackableEffect(string id, string effectName, Vector3 position, Quaternion rotation, Vector3 scale,
        float particleScale = 1, string? parentBoneName = null, bool isLocal = true, bool isReplaceStack = false,
        bool isWorldParent = false)
    {
        if (string.IsNullOrEmpty(parentBoneName) || !m_transDic.TryGetValue(parentBoneName, out Transform? parent))
            parent = isWorldParent ? null : m_rootEmitter;
        SceneObject? effect = KyBattleFactory.CreateEffect(effectName, position, rotation, scale, particleScale, parent, isLocal);
        if (effect == null) return null;

        if (effect.TryGetComponent(out KyBattleFxInOutEffect? inOut))
        {
            inOut.OutTimer.IsEnabled = false;
            StackableEffect held = Hold(m_generalEffects, id, inOut);
            if (isReplaceStack) held.Stack = 1;
        }
        else
        {
            if (m_simpleGeneralEffects.Remove(id, out SceneObject? older) && older != effect) Destroy(older);
            m_simpleGeneralEffects[id] = effect;
        }
        return effect;
    }

    public void ShowAtMiddle(string effectName) =>
        SkillFx.Under(Transform, effectName, selfManage: false, Vector3.UnitY * (Control.Hero.Height / 2));

    public void TrackOnBone(string id, string effectName, string bone, Vector3 turn) =>
        CreateTrackableEffect(id, effectName, Vector3.Zero, Maths.Euler(turn), Vector3.One, parentBoneName: bone);

    /// <summary>One that follows the hero without hanging on it.</summary>
    public SceneObject? TrackInWorld(string id, string effectName, Quaternion rotation, FollowFlag follows)
    {
        SceneObject? effect = CreateTrackableEffect(
            id, effectName, Transform.Position, rotation, Vector3.One, isLocal: false, isWorldParent: true);
        if (effect == null) return null;
        var attachment = effect.GetOrAddComponent<KyAttachPosition>();
        attachment.AttachTransform = KyBattle3dRoot.TransformLink;
        attachment.FollowParam.followTransform = Transform;
        attachment.FollowParam.flag = follows;
        return effect;
    }

    /// <summary>Ends the effect, however many hold it.</summary>
    /// <returns>whether the id had one</returns>
    public bool RemoveTrackableEffect(string id, int outEffectIndex = 0, bool isIgnoreTimeScale = false)
    {
        if (End(m_generalEffects, id, outEffectIndex, isIgnoreTimeScale)) return true;
        if (!m_simpleGeneralEffects.Remove(id, out SceneObject? effect)) return false;
        Destroy(effect);
        return true;
    }

    private void StackGuardAura(int skillRecordId, SceneObject effect)
    {
        if (!effect.TryGetComponent(out KyBattleFxInOutEffect? aura)) return;
        aura.OutTimer.IsEnabled = false;
        aura.PlayIn(reset: true);
        Hold(m_guardEffects, skillRecordId, aura);
    }

    private StackableEffect Hold<TKey>(Dictionary<TKey, StackableEffect> effects, TKey key, KyBattleFxInOutEffect effect)
        where TKey : notnull
    {
        if (!effects.TryGetValue(key, out StackableEffect? held))
            effects[key] = held = stackableEffectStack.TryPop(out StackableEffect? free) ? free : new StackableEffect();
        if (held.InOutEffect != null && held.InOutEffect != effect) held.InOutEffect.PlayOut(false, NormalOut, false);
        held.InOutEffect = effect;
        held.Stack++;
        return held;
    }

    private bool End<TKey>(Dictionary<TKey, StackableEffect> effects, TKey key, int outIndex, bool ignoresTimeScale) where TKey : notnull
    {
        if (!effects.Remove(key, out StackableEffect? held)) return false;
        if (held.InOutEffect != null) held.InOutEffect.PlayOut(false, outIndex, ignoresTimeScale);
        held.InOutEffect = null;
        held.Stack = 0;
        stackableEffectStack.Push(held);
        return true;
    }

    /// <summary>An effect that shows once for all who hold it.</summary>
    private sealed class StackableEffect
    {
        public int Stack;
        public KyBattleFxInOutEffect? InOutEffect;
    }
}
