using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The shape that buffs give the hero: its mode, its level, and the figures of another form.</summary>
public sealed class HeroForm(KyBattleHeroControl control) : HeroTopic(control)
{
    private int m_customLevel;
    private KyMasterDataHeroRecord? m_heroRecordCache;

    /// <summary>What some heroes' clips, effects and cameras are chosen by.</summary>
    public int Level => m_customLevel;

    private KyHeroReal Figures => Control.HeroReal.HeroRealLink;

    public void Start(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_HERO_MODE_CHANGE_13:
                Hero.param_mode_change = 1;
                BecomeHero((int)entry.Param2);
                break;
            case SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_LIRA or SKILL_HERO_MODE_CHANGE_FM or SKILL_HERO_MODE_CHANGE_ONI_RA:
                Hero.param_mode_change = 1;
                if (entry.Effect == SKILL_HERO_MODE_CHANGE_ONI) Control.Computer.BeginBerserk();
                StartSpecialSkillTimer(entry);
                break;
            case SKILL_CHANGE_ATTACK_RANGE:
                ChangeAttackShape(entry);
                break;
        }
    }

    public void End(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_LIRA or SKILL_HERO_MODE_CHANGE_FM or SKILL_HERO_MODE_CHANGE_ONI_RA:
                Hero.param_mode_change = 0;
                break;
            case SKILL_HERO_MODE_CHANGE_13:
                ResetModeChange13();
                break;
            case SKILL_CHANGE_ATTACK_RANGE:
                Figures.ResetMasterData();
                RecalcHeroStatus();
                break;
        }
    }

    /// <summary>Before the buffs of a frame.</summary>
    public void ResetCustomLevel() => m_customLevel = Rule.FirstLevel(m_customLevel);

    public void Apply(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_HERO_CUSTOM_LEVEL_LAND_DIFF:
                m_customLevel = LevelByLands();
                float stance = m_customLevel switch { 2 => -1, >= 4 => 1, _ => 0 };
                if (Hero.animator != null) Hero.animator.SetFloat("stance", stance, 0.15f, Time.Delta);
                break;
            case SKILL_HERO_CUSTOM_LEVEL_SKILL_GUAGE:
                m_customLevel = (int)entry.Param2;
                break;
            case SKILL_HERO_CUSTOM_LEVEL_TIME:
                m_customLevel = (int)entry.Param2;
                Control.Ceremony.ChooseWin(isOther: true);
                break;
            case SKILL_HERO_SCALE_UP:
                m_customLevel = 1;
                Control.Ceremony.ChooseWin(isOther: true);
                break;
        }
    }

    /// <summary>After them.</summary>
    public void Settle()
    {
        Rule.AfterBuffs(ref m_customLevel);
        if (Rule.ShowsLevel) Hero.int_hero_custom_level = m_customLevel;
    }

    /// <summary>Takes on the figures and the action of a second form.</summary>
    public void BecomeHero(int heroId)
    {
        Control.CancelHeroAction();
        if (KyMasterDataHero.GetById(heroId) is { } form) UseHeroRecord(form);
        Control.SetHeroAction(KyHeroAction.Create(Control));
        Control.Forget(Moment.Form);
    }

    /// <summary>Gives the hero back its own row and actions.</summary>
    public void ResetModeChange13()
    {
        Hero.param_mode_change = 0;
        Figures.ResetMasterData();
        RecalcHeroStatus();
        Control.SetHeroAction(KyHeroAction.Create(Control));
        Control.Forget(Moment.Form);
    }

    public void StartSpecialSkillTimer(KyBattleObjectBuffDebuff mode)
    {
        if (Control.SpecialSkill.IsTimed) return;
        Control.SpecialSkill.SetSpecialAttackEndTime(MathF.Max(mode.Param1 - mode.LastTime, 0), restoreMeshTime: 0);
    }

    private void UseHeroRecord(KyMasterDataHeroRecord record)
    {
        KyHeroReal hero = Figures;
        KyMasterDataCardSkillRecord? action = KyMasterDataCardSkill.Instance.GetRecordById(record.action_id);
        hero.OverwriteMasterData(record, hero.HeroSpecialRecordLink, hero.HeroPassiveRecordLink, action);
        RecalcHeroStatus();
    }

    private void RecalcHeroStatus()
    {
        Control.HeroReal.RecalcStatus();
        Player.UpdateMaxHp();
    }

    private void ChangeAttackShape(KyBattleObjectBuffDebuff entry)
    {
        entry.Category = (int)CATEGORY_UP_ATTACK_RANGE;
        m_heroRecordCache ??= new KyMasterDataHeroRecord();
        Control.HeroReal.HeroRecordLink.CopyTo(m_heroRecordCache);
        m_heroRecordCache.at_area_shape = (int)entry.Param3;
        UseHeroRecord(m_heroRecordCache);
    }

    private int LevelByLands()
    {
        int lead = KyBattleController.GetCapturedLandNum(Hero.GroupId)
            - KyBattleController.GetCapturedLandNum(KyBattleUtility.GetGroupIdInverse(Hero.GroupId));
        return lead switch
        {
            >= -7 and <= -2 => 5,
            -1 => 4,
            0 or 1 => 3,
            >= 2 and <= 7 => 2,
            _ => 0,
        };
    }
}
