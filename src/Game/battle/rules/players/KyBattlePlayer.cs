using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>Somebody who takes part in the battle: the user, the hero, the deck, the gauge of the special skill and the score.</summary>
public partial class KyBattlePlayer : YbDisposable
{
    private const string ComputerMark = "(AI)";

    /// <summary>The user id, which is also the id of its hero's body.</summary>
    public int m_id;

    /// <summary>Its side, see <see cref="EGroupId"/>.</summary>
    public int m_groupId;
    public EUserType m_userType;
    public structure.Player? m_playerInfoLink;

    /// <summary>None until <see cref="LinkHeroControl"/>.</summary>
    public KyBattleHero m_heroLink = null!;

    /// <inheritdoc cref="m_heroLink"/>
    public KyBattleHeroControl m_heroControlLink = null!;
    public readonly KyBattleHeroReal m_battleHeroReal = new();
    public KyCardDeck? m_cardDeckLink;
    public readonly KyBattlePlayerSkillGauge m_battlePlayerSkillGauge;
    public readonly KyBattlePlayerScore m_battlePlayerScore;

    /// <summary>A rate at which something wants the gauge to fill in this frame.</summary>
    public float m_externalSkillGuageIncreasingRatio;

    /// <summary>Kills since its last death.</summary>
    public int m_continuousKillCount;
    public KyBattleGuiSkillRange? m_guiSkillRange;
    public KyHeroFaceTextureController? m_heroFaceTextureController;
    public readonly KyBattlePlayerEffectHolder m_battlePlayerEffectHolder = new();

    private bool m_isCardDeckOwner;
    private KyHeroReal? m_ownedHeroReal;
    private string? m_name;

    public KyBattlePlayer(int aId) : this(aId, new KyBattlePlayerSkillGauge()) { }

    protected KyBattlePlayer(int aId, KyBattlePlayerSkillGauge gauge)
    {
        m_id = aId;
        m_battlePlayerSkillGauge = gauge;
        m_battlePlayerScore = new KyBattlePlayerScore(this);
    }

    /// <summary>Zero without a hero.</summary>
    public Vector3 HeroPosition => m_heroLink != null ? m_heroLink.Transform.Position : Vector3.Zero;

    private KyMasterDataHeroRecord? HeroRecord => IsValid() ? m_battleHeroReal.HeroRecordLink : null;

    // Set-up

    public void SetPlayerInfo(structure.Player aPlayerInfo, EUserType aUserType)
    {
        m_playerInfoLink = aPlayerInfo;
        m_userType = aUserType;
        ForgetName();
    }

    /// <param name="aIsCardDeckOwner">the deck is released with the player</param>
    public void SetupDeck(KyCardDeck aCardDeck, bool aIsCardDeckOwner)
    {
        m_cardDeckLink = aCardDeck;
        m_isCardDeckOwner = aIsCardDeckOwner;
    }

    public void SetupHero(KyHeroReal aHeroReal, KyCardDeck aCardDeck, bool aIsHeroRealOwner)
    {
        m_ownedHeroReal = aIsHeroRealOwner ? aHeroReal : null;
        m_battleHeroReal.SetHeroReal(aHeroReal, aCardDeck);
    }

    public void LinkHeroControl(KyBattleHeroControl control)
    {
        m_heroControlLink = control;
        m_heroLink = control.Hero;
    }

    public void StartBattle()
    {
        m_battlePlayerSkillGauge.ResetCurrentValue();
        m_continuousKillCount = 0;
        m_cardDeckLink?.ResetCoolDowns();
        m_cardDeckLink?.ResetEquipCoolDown();
    }

    // Levels

    public void Rematch() => m_battleHeroReal.Rematch();

    /// <summary>The life that a level adds comes filled, so that nobody looks more hurt for it.</summary>
    public void AddLevel()
    {
        if (!m_battleHeroReal.AddHeroLevel(1) || m_heroLink == null) return;
        int before = m_heroLink.MaxHp;
        UpdateMaxHp();
        if (m_heroLink.Hp > 0) m_heroLink.AddHp(Math.Max(0, m_heroLink.MaxHp - before));
    }

    /// <summary>For one who was not there when the hero rose. Its life stays as it was told.</summary>
    public void CatchUpWithLevel(int level)
    {
        if (GetHeroLevel() >= level || m_heroLink == null) return;
        while (GetHeroLevel() < level && m_battleHeroReal.AddHeroLevel(1)) { }
        UpdateMaxHp();
    }

    /// <summary>The same by its life: more than the level allows shows that the hero has risen.</summary>
    public void CatchUpWithLife(int life)
    {
        if (m_heroLink == null) return;
        while (m_heroLink.MaxHp < life && m_battleHeroReal.AddHeroLevel(1)) UpdateMaxHp();
    }

    public void ResetLevel()
    {
        m_battleHeroReal.ResetLevel();
        if (m_heroLink != null) UpdateMaxHp();
    }

    /// <summary>After a change of the hero's totals.</summary>
    public void UpdateMaxHp()
    {
        m_maxHpRatio = m_heroLink.GetEnabledBuffDebuff(SKILL_DOWN_MAX_HP)?.param ?? 1;
        m_heroLink.SetMaxHp(Math.Max(1, KyBattleUtility.FixOverflow(m_battleHeroReal.TotalLife * m_maxHpRatio)));
    }

    // Who it is

    public bool IsValid() => m_battleHeroReal.IsValid();
    public bool IsHeroControllerLinked() => m_heroControlLink != null && m_heroLink != null;
    public bool IsDead() => m_heroLink != null && m_heroLink.Hp < 1;
    public bool IsOwner() => m_userType == EUserType.Owner;

    /// <summary>Who watches has an owner, too, and may be looking at somebody else.</summary>
    public bool IsPlayedHere() => IsOwner() && !KyBattleController.IsReplayOrSpectate();
    public bool IsFriend() => m_groupId == KyBattlePlayerManager.GetBattlePlayerOwnerGroupId();
    public bool IsGroupId(int group) => m_groupId == group;
    public bool IsAnyAttacking() => IsHeroControllerLinked() && m_heroLink.IsAnyAttacking();
    public int GetHeroId() => HeroRecord?.Id ?? 0;
    public int GetRoleType() => HeroRecord?.hero_type ?? 0;
    public int GetHeroLevel() => m_battleHeroReal.HeroLevel;
    public string GetName() => m_name ??= MakeName();
    public string GetHeroName() => HeroRecord?.Name ?? "";
    public string GetHeroShortcutName() => HeroRecord?.NameShortcut ?? "";
    public void ForgetName() => m_name = null;

    // Its hero

    public bool HasTargetObject() => GetTargetBattleObject() != null;
    public KyBattleObject? GetTargetBattleObject() => m_heroControlLink != null ? m_heroControlLink.TargetObj : null;
    public int GetTargetBattleObjectId() => HasTargetObject() ? GetTargetBattleObject()!.m_Id : 0;
    public KyBattleObject? GetSkillTargetBattleObject() => m_heroControlLink != null ? m_heroControlLink.SkillTargetObj : null;
    public KySkillParamGrowth GetSpecialSkillParamGrowth() => m_battleHeroReal.HeroSpecialParamGrowth;

    public void SetHeroFaceId(int aId)
    {
        if (m_heroFaceTextureController != null) m_heroFaceTextureController.SetId(aId, 0);
    }

    public void SwitchIsEnableBattleAI()
    {
        if (m_heroControlLink != null) m_heroControlLink.SwitchIsBattleHeroAiEnable();
    }

    protected override void _onDisposeManaged()
    {
        KyBattleGuiPlayerNameManager.UnregistBattlePlayer(this);
        if (m_isCardDeckOwner) m_cardDeckLink?.Dispose();
        m_cardDeckLink = null;
        m_ownedHeroReal?.Dispose();
        m_battleHeroReal.Dispose();
    }

    private string MakeName()
    {
        string name = m_playerInfoLink?.user?.name ?? GetHeroName();
        if (m_playerInfoLink?.user is not null && KyMasterDataNgword.IsValid) KyMasterDataNgword.Instance.CheckWord(ref name, false);
        bool isComputer = m_userType == EUserType.Cpu || m_playerInfoLink is { isBot: true };
        return isComputer && !KyBattlePlayerManager.IsInvisibleNameAi ? name + ComputerMark : name;
    }
}
