using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>How a hero is presented in battle: what differs from one hero's template to the next.</summary>
public sealed class KyBattleHeroParam : Component
{
    public int m_defaultFaceId = 1;
    public int m_battleDefaultFaceId = 1;

    /// <summary>Where its name stands, from its feet.</summary>
    public Vector3 m_guiNamePosOffset = new(0, 1.8f, 0);
    public Vector3 m_addPosInStagingUpperName;
    public Vector3 m_guiNameBottomPosOffset = new(0, -0.25f, 0);
    public List<GuiNamePosOffsetState> m_guiNamePosOffsetState = [];
    public float m_battleResultCutSceneTime;
    public Vector3 m_specialLightRot = new(10, 180, 0);
    public float m_specialLightPower = 1;
    public bool m_isWinLightOverride;
    public Vector3 m_winLightRot;
    public bool m_isWinLightPowerOverride;
    public float m_winLightPower = 1;
    public bool m_isIgnoreSpecialSkillColorChange;

    /// <summary>The capsule that skills must hit.</summary>
    public float PreciseColliderHeight = 2, PreciseColliderRadius = 0.4f;
    public Vector3 m_skillCardEffectOffset;
    public bool m_isUseOffsetWhenHS;
    public Vector3 m_skillCardEffectOffsetWhenHS;

    /// <summary>Where the cards that wait to be played hang, from its feet.</summary>
    public Vector3 CardStockPlace;

    /// <summary>Shown where its plain blows land, in place of the usual hit.</summary>
    public string StrikeHit = "";

    /// <summary>So its blows show only with its weapon of this mode or a later one, or only while it has this buff.</summary>
    public int StrikeHitFromMode;
    public MASTER_CARD_ID StrikeHitDuring;

    /// <summary>Its outline, and that of its companions, widens as its aura begins. Its own player sees it without.</summary>
    public bool WidensWithAura;

    /// <summary>Glows on one of its bones while it holds a charge.</summary>
    public string ChargeEffect = "", ChargeBone = "weapon2";

    /// <summary>What it bursts into when it is knocked out.</summary>
    public string DeathBurst = "fx_death_cube_new";

    /// <summary>The burst rises straight up, wherever the blow came from.</summary>
    public bool BurstsUpright;

    public bool TryGetGuiNamePosOffsetState(int stateTagHash, [NotNullWhen(true)] out GuiNamePosOffsetState? offset)
    {
        foreach (GuiNamePosOffsetState entry in m_guiNamePosOffsetState)
        {
            if (Animator.StringToHash(entry.state) != stateTagHash) continue;
            offset = entry;
            return true;
        }
        offset = null;
        return false;
    }

    public Vector3 GetSkillCardEffectOffset(KyBattleHeroControl hero) =>
        m_isUseOffsetWhenHS && hero.IsRemainSpecialSkillEndTime() ? m_skillCardEffectOffsetWhenHS : m_skillCardEffectOffset;
}

/// <summary>Where a hero's name stands while its animator is in states of one tag.</summary>
[TemplateRecord]
public sealed class GuiNamePosOffsetState
{
    public string state = "";
    public Vector3 offset;

    /// <summary>The name glides there.</summary>
    public bool isLerp;
}
