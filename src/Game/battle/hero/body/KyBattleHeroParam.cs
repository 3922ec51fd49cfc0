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
