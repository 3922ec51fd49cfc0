/*
 * Sorts the events of a model's clips by record class and type and passes them to the event,
 * facial or custom receiver. DoEvent is the entry for timeline records; it picks a method for the
 * record's class, which checks custom level and effect quality where they apply and resolves names
 * and bones. Bone scales are the exception, as they are carried out on the model itself. The short
 * public methods serve events that sit inside the clips and go to the receivers with fixed values.
 */
namespace Vandrix;

// Hands an event to its receiver. Without that receiver, or with a record of the wrong kind, nothing happens.
public sealed partial class KyBattleHeroAnimation
{
    public void DoEvent(TimelineEvent aEvent)
    {
        switch (aEvent)
        {
            // Stands before the record classes, so a footstep of any class lands here and uses the
            // foot's transform with no offset, even if the record names a bone.
            case { type: (int)HeroEventType.Footstep }:
                Vector3 offset = Vector3.Zero;
                m_eventReciever?.SendFootStepSE(m_footTrans, ref offset);
                break;
            case HeroAttackEvent attack: DoAttackEvent(attack); break;
            // Reached only by records other than HeroAttackEvent, which have no rate of their own;
            // they hit with rate 1 and attribute 0. Placed above the case before it, it would take
            // over that case's attacks and lose their values.
            case { type: (int)HeroEventType.Attack }: SendEvent(); break;
            case HeroPosEvent placed: DoPosEvent(placed); break;
            case HeroFacialEvent facial: DoFacialEvent(facial); break;
            case HeroParamEvent withValues: DoParamEvent(withValues); break;
            case HeroTrgEvent trigger when IsTrigger((HeroEventType)trigger.type): m_eventReciever?.SendTrg(trigger); break;
        }
    }

    /// <summary>
    /// Sends the record as a voice whatever its type says; only the custom level can hold it back.
    /// </summary>
    public void DoEventVoice(HeroPosEvent ev)
    {
        if (IsForLevel(ev.hero_custom_level, ev.hero_custom_level_condition))
            m_eventReciever?.SendVoice(NameOf(ev), ev.group_id, ev.flag, BaseOf(ev), ev.is_attach);
    }

    // What events inside the clips themselves call by name.
    public void SendEvent() => m_eventReciever?.SendAttack(1, 0, null);
    /// <summary>
    /// The name is not used; each such event is a plain attack.
    /// </summary>
    public void Attack(string name) => SendEvent();
    public void SE(string name) => m_eventReciever?.SendSE(name);
    public void Effect(string name) => m_eventReciever?.SendEffect(name);
    public void Emitter(string name) => m_eventReciever?.SetEmitterPos(name);
    /// <summary>
    /// Events inside the clips carry no face index, so they mean face 0.
    /// </summary>
    public void Face(int aId) => m_facialReceiver?.SendFacial(aId, 0);
    public void FaceReset() => m_facialReceiver?.ResetFacial(0);
    public void FaceDefault(int aId) => m_facialReceiver?.SendFacialDefault(aId, 0);
    public void FaceDefaultOnce(int aId) => m_facialReceiver?.SendFacialDefaultOnce(aId, 0);
    public void FaceTempOn() => m_facialReceiver?.SendFacialTempOn();
    public void FaceTempOff() => m_facialReceiver?.SendFacialTempOff();

    /// <summary>The name of an event that nobody has filled in yet.</summary>
    public void NewEvent() { }

    /// <summary>
    /// The range relies on the order of HeroEventType: it spans the values 12 to 18, from MutekiOn
    /// to LODAutoOn. A member inserted between them becomes a trigger as well, and one moved out
    /// stops being sent.
    /// </summary>
    private static bool IsTrigger(HeroEventType type) =>
        type is (>= HeroEventType.MutekiOn and <= HeroEventType.LODAutoOn)
            or HeroEventType.IgnoreBeltConveyor or HeroEventType.EnableBeltConveyor or HeroEventType.Warp;

    /// <summary>
    /// A receiver that does not check levels, or no receiver at all, lets the event pass. Facial
    /// events also ask the event receiver here, not the facial one.
    /// </summary>
    private bool IsForLevel(int level, KyBattleHeroCustomLevel.Conditions condition) =>
        m_eventReciever is not IHeroCustomLevelComponent gate || gate.CheckCondition(level, condition);

    /// <summary>
    /// An empty name and an unknown bone both give null, which leaves the choice of a base to the
    /// receiver.
    /// </summary>
    private Transform? BaseOf(HeroPosEvent ev) => ev.base_bone.Length == 0 ? null : FindTransform(ev.base_bone);

    private void DoAttackEvent(HeroAttackEvent ev)
    {
        switch ((HeroEventType)ev.type)
        {
            case HeroEventType.Attack when IsForLevel(ev.hero_custom_level, ev.hero_custom_level_condition):
                m_eventReciever?.SendAttack(ev.atk_rate, ev.atk_attr, ev.anim);
                break;
            // Skills are sent without a look at the custom level, unlike the normal attack above.
            case HeroEventType.Skill or HeroEventType.TitanAttack:
                m_eventReciever?.SendSkill(ev.skill_index, ev.atk_rate, ev.atk_attr);
                break;
            case HeroEventType.SpecialSkill:
                m_eventReciever?.SendSpecialSkill(ev.skill_index, ev.atk_rate, ev.atk_attr);
                break;
        }
    }

    private void DoPosEvent(HeroPosEvent ev)
    {
        if (m_eventReciever is not { } receiver || !IsForLevel(ev.hero_custom_level, ev.hero_custom_level_condition)) return;
        string name = NameOf(ev);
        switch ((HeroEventType)ev.type)
        {
            // The prefix decides between sound and voice and is case-sensitive: "vo_a" falls
            // through to SendVoice, which takes no pitch or offset, while "VO_a" is played as a
            // sound.
            case HeroEventType.SE when !name.StartsWith("vo_", StringComparison.Ordinal):
                receiver.SendSE(BaseOf(ev), name, ev.pitch, ev.group_id, ref ev.offset, ev.is_attach, ev.flag);
                break;
            case HeroEventType.SE or HeroEventType.Voice:
                receiver.SendVoice(name, ev.group_id, ev.flag, BaseOf(ev), ev.is_attach);
                break;
            // An effect whose quality level is not enabled matches no case and is dropped without
            // notice.
            case HeroEventType.Effect when KyConfigParam.IsEnableQualityLevel((int)ev.quality_level):
                receiver.SendEffect(BaseOf(ev), name, ref ev.offset, ref ev.offrot, ref ev.offscale, ev.particle_scale,
                    ev.is_attach, ev.attach_type, ev.flag, ev.override_id, ev.regist_bone_name);
                break;
            // Works like Effect, but regist_bone_name is not passed on, so later events cannot
            // find this effect as a bone.
            case HeroEventType.SkillEffect when KyConfigParam.IsEnableQualityLevel((int)ev.quality_level):
                receiver.SendSkillEffect(BaseOf(ev), name, ref ev.offset, ref ev.offrot, ref ev.offscale, ev.particle_scale,
                    ev.is_attach, ev.attach_type, ev.flag, ev.override_id);
                break;
        }
    }

    private void DoFacialEvent(HeroFacialEvent ev)
    {
        // Face and FaceSecond are treated alike; face_index alone tells which face changes.
        if (m_facialReceiver is not { } receiver || (HeroEventType)ev.type is not (HeroEventType.Face or HeroEventType.FaceSecond)) return;
        if (!IsForLevel(ev.hero_custom_level, ev.hero_custom_level_condition)) return;
        switch (ev.set_type)
        {
            case HeroFacialEvent.Type.Set: receiver.SendFacial(ev.facial_id, ev.face_index); break;
            case HeroFacialEvent.Type.Reset: receiver.ResetFacial(ev.face_index); break;
            case HeroFacialEvent.Type.Default: receiver.SendFacialDefault(ev.facial_id, ev.face_index); break;
            case HeroFacialEvent.Type.DefOnce: receiver.SendFacialDefaultOnce(ev.facial_id, ev.face_index); break;
            // The temporary switch takes neither an id nor a face index, so those fields of the
            // record have no effect.
            case HeroFacialEvent.Type.TempOn: receiver.SendFacialTempOn(); break;
            case HeroFacialEvent.Type.TempOff: receiver.SendFacialTempOff(); break;
        }
    }

    private void DoParamEvent(HeroParamEvent ev)
    {
        switch ((HeroEventType)ev.type)
        {
            // The list patterns also guard against null and short arrays, and further values are
            // ignored: i_param [2, 5] sends skill 2, an empty one sends nothing.
            case HeroEventType.Skill when ev.i_param is [int index, ..]:
                m_eventReciever?.SendSkill(index, 1, 0);
                break;
            case HeroEventType.SpecialSkill when ev.i_param is [int index, ..]:
                m_eventReciever?.SendSpecialSkill(index, 1, 0);
                break;
            // Needs a bone name and three numbers: with f_param [0, 0, 0] the bone is held at
            // scale zero, with only [0, 0] nothing happens.
            case HeroEventType.BoneScale when ev is { s_param: [string bone, ..], f_param: [float x, float y, float z, ..] }:
                SetBoneScale(bone, new Vector3(x, y, z));
                break;
            case HeroEventType.ClearBonseScale when ev.s_param is [string bone, ..]:
                ClearBoneScale(bone);
                break;
            case HeroEventType.Custom:
                // The receiver gets the record's own arrays, not copies, so writing to them would
                // change the event for its next run.
                m_customReceiver?.SendCustom(ev.command, ev.s_param, ev.i_param, ev.f_param);
                break;
        }
    }
}
