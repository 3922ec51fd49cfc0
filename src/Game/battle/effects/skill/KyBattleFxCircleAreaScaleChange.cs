namespace Vandrix;

/// <summary>The circle of a hero skill that grows ahead of its hero while its back edge stays where it is.</summary>
public sealed class KyBattleFxCircleAreaScaleChange : Component
{
    /// <summary>The circle's radius at a scale of 1.</summary>
    public float intiRadius = 3;

    /// <summary>The player sees it on the range display as well.</summary>
    public bool isManageGuiSkillRange;

    private KyBattleHeroControl? owner;
    private Vector3 initScale, targetScale;
    private float totalTime, timer;

    /// <summary>How far behind the hero the back edge lies.</summary>
    private float distanceFromCircumference;
    private bool isFinsih;
    private int m_displayId;

    private bool IsOnDisplay => isManageGuiSkillRange && owner != null && KyBattleController.IsManualPlayer(owner);

    public void Setup(KyBattleHeroControl hc)
    {
        owner = hc;
        KySkillParamGrowth skill = hc.BattlePlayer.GetSpecialSkillParamGrowth();
        Transform.LocalScale = initScale = new Vector3(skill.Skill01Param02 / intiRadius);
        targetScale = new Vector3(skill.Skill01Param03 / intiRadius);
        totalTime = skill.Skill01Param01;
        timer = 0;
        isFinsih = false;
        distanceFromCircumference = skill.Skill01Param02 - skill.SkillParamLink!.area_param2;
        m_displayId = skill.SkillParamLink.id + 1;
    }

    protected override void FrameStep()
    {
        if (owner == null || isFinsih) return;
        timer += KyGameTimer.Game.deltaTime;
        isFinsih = timer >= totalTime;
        Transform.LocalScale = isFinsih ? targetScale : Vector3.Lerp(initScale, targetScale, timer / totalTime);
        float radius = intiRadius * Transform.LocalScale.Z, ahead = radius - distanceFromCircumference;
        Transform.Position = owner.Transform.Position + owner.Transform.Forward * ahead;
        if (IsOnDisplay) KyBattleGuiUtility.OpenSkillRangeCircleOwner(m_displayId, radius, new Vector3(0, ahead, 0));
    }

    protected override void DisablingStep()
    {
        if (IsOnDisplay) KyBattleGuiUtility.CloseSkillRangeOwner(m_displayId, allowGameEnded: false);
    }
}
