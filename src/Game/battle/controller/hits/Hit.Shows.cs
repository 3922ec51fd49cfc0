/*
 * Puts on what is seen of a hit and lets single heroes react to it. Show is reached from
 * ApplyEffect once the effect has been given, and picks the show by its code, naming the effect to
 * load after the file of the skill's record. AnswerBlow and ApplyHeroRules do not depend on those
 * codes: they look at the attack's marks, at the hit points lost and at the actions of both
 * heroes. MarkForPursuit tells the attacker's pursuit whom it has hit, directly or by a message.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Effects that put on a show where they hit, and what single heroes make of a hit.
internal partial struct Hit
{
    private readonly void Show(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect, KySkillParamGrowth? skill)
    {
        // The shows need the attacker for place, colour or chance, and the record for the name, so
        // without either nothing is shown.
        if (m_attacker == null || skill?.SkillParamLink is not { } record) return;
        switch (code)
        {
            case SKILL_SHOW_EFFECT:
                ShowAtHit(record);
                break;
            // Shown only where the camera follows the hero that was hit, since it hangs on that
            // camera.
            case SKILL_SHOW_CAMERA_EFFECT when KyBattleController.IsPlayerCameraOwner(m_hero):
                SkillFx.Under(KyBattleController.GetBattleCameraBaseTransform(), $"fx_skill_{record.file}_camera", selfManage: false);
                break;
            case SKILL_SHOW_CAMERA2D_EFFECT:
                ShowOverlay(record, effect);
                break;
            case SKILL_RANDOM_SHOW_EFFECT:
                ShowFigure(record, effect);
                break;
            case SKILL_SET_ROLE_SYMBOL:
                // For this code the first three values are a place and the fourth is a number
                // passed on to the symbol.
                var place = new Vector3(effect.param1, effect.param2, effect.param3);
                KyBattleSkillRoleSymbol.CreateSymbolEffect(m_attacker, place, m_attacker.BattlePlayer.GetRoleType(), (int)effect.param4);
                break;
            case SKILL_SUPER_HUGE when m_attacker.Rule.BecomesGiant:
                m_attacker.SceneObject.GetOrAddComponent<KyBattleSkillSuperHuge>().Init(m_attacker, skill, effect);
                break;
        }
    }

    private readonly void ShowAtHit(KyMasterDataCardSkillRecord record)
    {
        string name = $"fx_skill_{record.file}_hit";
        // Without the parameter row the chance is 0 and the usual effect is shown.
        float rareChance = KyMasterDataAll.GetById(vdx_Param_All_ID.ATARI_SEASON_RARE_EFFECT)?.param1 ?? 0;
        // The rare name is used only if such a template exists, as not all skills have one.
        if (m_attacker!.SyncedRandomValue < rareChance && KyBattleFactory.IsEffectTemplateContains(name + "_rare")) name += "_rare";
        // Asks with the final name, since the rare effect can have other parts than the usual one.
        SceneObject? shown = SkillFx.At(m_attack.hit_pos, m_attacker.Transform.Rotation, name, selfManage: TellsStory(name));
        KyBattleUtility.AdaptTeamColor(shown, m_attacker.Hero.GroupColorId);
        if (shown.Part<KyBattleSkillPiano>() is var piano && piano != null) piano.Init(m_attacker.HeroId);
        if (shown.Part<KyBattleSkillStoryTeller>() is var teller && teller != null) teller.Init(m_attacker);
        if (shown.Part<KyBattleSkillTomatoFestival>() is var fight && fight != null) fight.Init(m_attacker);
    }

    /// <summary>A show that runs by code of its own begins with a new copy.</summary>
    private static bool TellsStory(string effect)
    {
        // Looks at the template, because whether to make a new copy must be known before there is
        // one.
        SceneObject? template = KyBattleFactory.GetEffectTemplate(effect);
        return template.Part<KyBattleSkillPiano>() != null || template.Part<KyBattleSkillStoryTeller>() != null
            || template.Part<KyBattleSkillTomatoFestival>() != null;
    }

    private readonly void ShowOverlay(KyMasterDataCardSkillRecord record, KySkillParamGrowth.Parameter effect)
    {
        // Only CS_SCANLINE draws among several overlays. Numbers in the names start at 1 and have
        // two digits, so variant 0 ends in 2d_01 and variant 2 in 2d_03.
        int variant = record.IsMatchId(CS_SCANLINE)
            ? SkillCast.Draw(vdx_Param_All_ID.SCANLINE_RANDOM_WEIGHTS, m_attacker!.SyncedRandomValue) : 0;
        SceneObject? overlay = SkillFx.Under(null, $"fx_skill_{record.file}_2d_{variant + 1:D2}");
        // Unless the fourth value is positive, the overlay is meant for the target alone.
        KyBattleObject[]? viewers = effect.param4 > 0 ? null : [m_target];
        if (overlay.Part<KyBattleFxCamera2D>() is var screen && screen != null)
            screen.SetUp(viewers, screen.GetComponentInChildren<Canvas>(), replayShow: true, effect.param1, overlay, null, null);
    }

    private readonly void ShowFigure(KyMasterDataCardSkillRecord record, KySkillParamGrowth.Parameter effect)
    {
        Quaternion facing = Maths.LookRotation((m_attack.to_pos - m_attack.from_pos) with { Y = 0 });
        // The second value is the number of figures. With 4, a chance of 0.5 gives 3, and a chance
        // of 1 gives 4 instead of 5 thanks to the cap. With 0 the answer is 1.
        int number = 1 + (int)MathF.Min(m_attacker!.SyncedRandomValue * effect.param2, MathF.Max(0, effect.param2 - 1));
        SceneObject? shown = SkillFx.At(m_attack.to_pos, facing, $"fx_skill_{record.file}_{number:D2}", selfManage: true);
        if (shown == null) return;
        var figure = shown.AddComponent<KyBattleFxSimpleEffect>();
        figure.Initialized(effect.param1, record.IsMatchId(CS_SUMMON_DOT_MONSTER) ? "fx_skill_monster_exit" : null,
            destroyOnGameResult: true);
        // Reads SKILL_SET_LIMIT from the attack, which SkillCast leaves in the strike for this
        // very case.
        SkillCast.Limit(shown, figure, m_attacker, m_attack);
    }

    /// <summary>A hero that waits for a blow answers it, hurt or not.</summary>
    private readonly void AnswerBlow()
    {
        if (m_hero == null || !m_attack.HasAttr_2(ATK_ATTR_2.COUNTER_ATTACK)) return;
        // If several actions wait for a blow, the one added last answers.
        if (m_target.m_heroActionWorks.OfType<IHeroActionReactDamageWork>().LastOrDefault() is not { } reaction) return;
        if (m_attacker != null) reaction.ExecDamageReaction(m_attacker);
        // Without an attacker the reaction cannot strike back, but one that needs no target still
        // gives its time of invincibility. The wait ends in either case.
        if (m_attacker != null || !reaction.RequiresTarget) m_target.m_MutekiTimer = reaction.InvincibleTime;
        reaction.FinishReact();
    }

    private readonly void ApplyHeroRules()
    {
        KyBattleHeroControl hero = m_hero!;
        // Blows that a hero deals to itself do not feed its counter.
        if (m_attacker != hero)
            KyHeroActionRevengeCounter.GetCurrentRevengeCounter(hero)?.CumulateDamage(m_attack.power);
        if (m_attack.power > 0 && hero.SceneObject.TryGetComponent(out KyBattleSkillFoxFire? fire))
            fire.ShowMaskModel();
        if (m_attack.ContainEffectId(SKILL_RETURN_NO_HEAL)) CancelWarps(hero);
        // What follows concerns two different heroes, so it is left out for hits without an
        // attacker and for those on oneself.
        if (m_attacker == null || m_attacker == hero) return;

        // Compares with the hit points from before the hit, so this has to run after the damage is
        // taken. A blow that took nothing starts no pursuit.
        if (IsFromEnemy && m_target.Hp < m_hpBefore) MarkForPursuit();
        if (m_attacker.Is(MASTER_HERO_ID.PJ00) && m_isWeak && m_attack.HasAttr(ATK_ATTR.DASH))
            KyBattleController.CreatePJ00WeakEffect(hero, false);
        if (m_attack.GetSkillRecordId() == (int)HR_PASSIVE45 && AttackersPart<KyBattleSkillDashDamageArea>() is var area && area != null)
            area.NotifyDamagePacket();
    }

    private static void CancelWarps(KyBattleHeroControl hero)
    {
        foreach (KyHeroAction action in hero.HeroActions ?? [])
            if (action is CircleWarp warp) warp.SetForceCancelWarp();
    }

    /// <summary>The client of the hero that is hit knows first, and tells the pursuer's unless it runs both.</summary>
    private readonly void MarkForPursuit()
    {
        // Only an attacker with this action can pursue; for others nothing is marked or sent.
        if (m_attacker!.FindHeroAction<KyHeroActionTeleportAttackPursue>() is not { } pursuit) return;
        int recordId = m_attack.GetSkillRecordId(), skillIndex = m_attack.skillIndex;
        bool isNewRule = KyBattleParam.Instance.BATTLE_POROROCCHO_WARP_ATTACK_NEW_DECISION;
        // Under the new rule the index comes from the attacker's card that holds this record. If
        // no slot holds it, the index of the attack stays.
        for (int slot = 0; isNewRule && slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
            if (m_attacker.BattlePlayer.GetCardReal(slot)?.MdCardSkillRecordLink?.id == recordId)
                skillIndex = m_attacker.GetLastSkillIndex(slot);

        int placed = 0;
        // Runs backwards so that the first placed effect of the attack is the one that remains; 0
        // means there is none.
        for (int i = m_attack.GetParamNum() - 1; i >= 0; i--)
            if (KyBattleUtility.IsMountType(m_attack.GetSkillId(i))) placed = m_attack.GetSkillId(i);

        float clock = KyBattleController.GameTimer;
        // The old rule sets the target on whichever client runs this. Under the new one, a client
        // that runs both heroes sets it, one that runs only the hit hero sends it, and others do
        // nothing.
        if (!isNewRule || (m_hero!.IsLocalPlayer && m_attacker.IsLocalPlayer))
        {
            float distance = Vector3.Distance(m_attack.from_pos, m_attack.to_pos);
            pursuit.SetTarget(m_hero, recordId, distance, m_attack.attr, placed != 0, skillIndex, clock);
        }
        else if (m_hero.IsLocalPlayer)
        {
            KyHeroActionTeleportAttackPursue.SendTargetInfo(
                m_attack.from_pos, m_attack.to_pos, clock, recordId, m_attack.attr, placed, skillIndex, m_hero.UserId, m_attacker.UserId);
        }
    }
}
