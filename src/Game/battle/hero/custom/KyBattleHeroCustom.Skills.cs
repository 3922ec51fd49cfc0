/*
 * Lets a hero's clips drive its skills and effects, by checking the clip's values and passing them
 * on to the skill component, effect factory or battle controller concerned. Methods that take a
 * value leave quietly when it is missing, apart from GrowSpecialSkillRange, which has a fallback.
 * FollowUpSpecial goes further and builds a whole attack itself. The rocket helper is the only
 * thing remembered between commands.
 */
using battle;

namespace Vandrix;

public sealed partial class KyBattleHeroCustom
{
    /// <summary>
    /// Kept once SendToRocket has found it. Until then each command searches again.
    /// </summary>
    private KyBattleSkillVuvudiruRocketHelper? m_VuvudiruRocketHelper;

    /// <summary>
    /// Makes a command that ignores the clip's values and runs the action on each trunk action the
    /// hero has, or on none if the hero has no actions.
    /// </summary>
    private static DgCustomFunc WithTrunks(Action<KyHeroActionTrunkControl> action) => (control, _, _, _) =>
    {
        foreach (KyHeroActionTrunkControl trunks in (control.HeroActions ?? []).OfType<KyHeroActionTrunkControl>()) action(trunks);
    };

    private static void DestroyEffects(KyBattleHeroControl control, string[] names)
    {
        foreach (string name in names)
        {
            // Clips give the bare name, and the suffix completes it to the one the spawned object
            // bears: "fx_a" looks for "fx_a(Clone)(Cache)". One effect is ended for each name
            // given.
            Transform? effect = control.Hero.Transform.FindDeepChild(name + "(Clone)(Cache)");
            if (effect == null) continue;
            // An effect with a timer is ended through that timer, and only one without is
            // destroyed directly.
            if (effect.SceneObject.TryGetComponent(out KyDestroyTimer? timer)) timer.End();
            else Destroy(effect.SceneObject);
        }
    }

    private static void ShowUniqueBuffEffect(KyBattleHeroControl control, string[] texts, bool isShown)
    {
        if (texts is [string name, ..]) KyBattleBuffDebuffEffectManager.EnableUniqueEffect(control.BattlePlayer, name, isShown);
    }

    /// <summary>On the screen of everybody but the hero's own player.</summary>
    private static void FlashOthers(KyBattleHeroControl control, string[] texts)
    {
        // A client without a manual player shows no flash either.
        KyBattleHeroControl? own = KyBattleController.GetManualPlayer();
        if (texts is [string name, ..] && own != null && own != control) KyBattleSkillFlashManager.Exec(name);
    }

    private static void CreateEffectsAtLastCapture(KyBattleHeroControl control, string[] names)
    {
        foreach (string name in names)
            KyBattleFactory.CreateEffect(name, control.LastSuccessCaptureLandPosition, Quaternion.Identity, Vector3.One);
    }

    /// <param name="texts">which door, and its effect</param>
    /// <param name="ints">the lowest graphics quality</param>
    /// <param name="floats">the offset; then, if wanted, its seconds and its yaw</param>
    private static void CreateTargetDoorEffect(KyBattleHeroControl control, string[] texts, int[] ints, float[] floats)
    {
        if (texts is not [string which, string name, ..] || ints is not [int quality, ..] || floats.Length < 3) return;
        if (!control.SceneObject.TryGetComponent(out KyBattleSkillTeleportDoor? door)) return;
        // A clip can send both exit commands, and the one that does not fit the door's state is
        // dropped. With a target "ExitDoorNoTarget" stops here and "ExitDoorHasTarget" goes on.
        // "EnterDoor" passes in both states.
        if (which == (door.IsHasTarget ? "ExitDoorNoTarget" : "ExitDoorHasTarget") || !KyConfigParam.IsEnableQualityLevel(quality)) return;
        if (!control.Hero.HeroAnimation.TryGetBoneTransform("Character1_Reference", out Transform? reference)) return;

        Vector3 place = which == "EnterDoor" ? control.Hero.Transform.Position : door.DoorPos;
        // The offset is turned with the reference bone, so it follows the way the model faces.
        place += reference.TransformDirection(VectorAt(floats, 0));
        // With four floats or fewer the yaw is 0 and the effect keeps the bone's rotation.
        Quaternion rotation = reference.Rotation * Maths.Euler(0, floats.ElementAtOrDefault(4), 0);
        SceneObject? effect = KyBattleFactory.CreateEffect(name, place, rotation, Vector3.One);
        if (effect == null) return;
        // With just three floats the effect keeps the time it came with. The new time is set
        // before Play, so that the timer starts with it.
        if (floats.Length >= 4 && effect.TryGetComponent(out KyDestroyTimer? timer))
        {
            timer.DestroyTime = floats[3];
            timer.Play();
        }
        KyBattleUtility.AdaptTeamColor(effect, control.Hero.GroupColorId);
        KyBattleUtility.AdaptColorFilterOwner(effect, control.UserId, control.Hero.GroupColorId, aDisableInReplay: false);
    }

    /// <summary>
    /// Serves as the filter when ClearFreezeTimeBuf removes entries, so the hero's other buffs and
    /// debuffs stay.
    /// </summary>
    private static bool IsFreezeTime(KyBattleObjectBuffDebuff entry) => entry.Effect
        is MASTER_CARD_ID.SKILL_HERO_FREEZE_TIME or MASTER_CARD_ID.SKILL_HERO_FREEZE_TIME_BUF or MASTER_CARD_ID.SKILL_HERO_FREEZE_TIME_MOVE;

    private static void EnablePassiveSkill(KyBattleHeroControl control, int[] ints)
    {
        // An id of 0 is refused outright, or it would match a hero whose PassiveSkillId is 0.
        if (ints is [int id and not 0, ..] && id == control.PassiveSkillId) control.Passive.SetEnablePassiveSkill(true);
    }

    private void SendToRocket(KyBattleHeroControl control, string[] texts, int[] ints, float[] floats)
    {
        if (m_VuvudiruRocketHelper == null) m_VuvudiruRocketHelper = control.GetComponent<KyBattleSkillVuvudiruRocketHelper>();
        if (m_VuvudiruRocketHelper != null) m_VuvudiruRocketHelper.SendCustom(texts, ints, floats);
    }

    private static void GrowSpecialSkillRange(KyBattleHeroControl control, float[] floats)
    {
        // Both floats are needed. With one or none, time and range are both set to 1.
        if (floats is [float time, float range, ..]) control.SetGrowthSpecialSkillRange(time, range);
        else control.SetGrowthSpecialSkillRange(1, 1);
    }

    private static void SetHeroHp(KyBattleHeroControl control, int[] ints)
    {
        if (ints is [int hp, ..]) control.Hero.SetHp(hp);
    }

    private static void HideInWarpJump(KyBattleHeroControl control, int[] ints)
    {
        // Only 1 sets the flag and another number clears it. Without an int it stays as it was.
        if (ints is [int hide, ..]) control.Hero.IsBM00HS = hide == 1;
    }

    private static void ThrowItem(KyBattleHeroControl control)
    {
        if (control.Is(MASTER_HERO_ID.AR00)) KyBattleGuiAlchemyItemManager.ThrowItem(control);
    }

    /// <summary>The row after the hero skill's own strikes as well.</summary>
    private static void FollowUpSpecial(KyBattleHeroControl control)
    {
        if (!control.Is(MASTER_HERO_ID.RB00) || control.HeroReal.HeroSpecialParamGrowth.SkillParamLink is not { } special) return;
        // The follow-up is found by id alone: a special with id 120 uses row 121. If there is no
        // such row, no attack is sent.
        if (KyMasterDataCardSkill.Instance.GetRecordById(special.id + 1) is not { } record) return;
        KySkillParamGrowth growth = control.HeroReal.GrowAsHeroSkill(record);
        Vector3 place = control.Transform.Position;
        // Start, end and hit point are all the hero's own place, so the attack strikes where the
        // hero stands.
        var attack = new AttackParam
        {
            attr = ATK_ATTR.SPECIAL,
            owner = control.Hero,
            sender = control.Hero,
            from_pos = place,
            to_pos = place,
            hit_pos = place,
        };
        KyBattleUtility.SkillRecordToParamList(record, 0, ref attack.param);
        // CalcSkillPower demands a list by reference, but its contents are not read here.
        List<float>? unused = null;
        // Uses the follow-up row with the growth made from it, not those of the hero skill itself.
        attack.power = KyBattleUtility.CalcSkillPower(control.BattlePlayer, record, growth, 1, ref unused, 0);
        KyBattleController.NotifySkillAttack(control, ref attack, growth, null, null);
    }
}
