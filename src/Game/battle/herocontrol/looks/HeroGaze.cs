namespace Vandrix;

/// <summary>Where the hero looks, and whether its feet and its body follow the ground.</summary>
public sealed class HeroGaze(KyBattleHeroControl control) : HeroTopic(control)
{
    private const float Distance = 5, Rate = 1.5f;

    private bool isIKEnabled, isIKEnabledOverrideForFreezeTime;

    public Vector3 HeadPosition => HeadOf(Hero);

    private KyBattleHeroAnimation Body => Hero.HeroAnimation;

    public void EnableIK(bool aEnable)
    {
        isIKEnabled = aEnable;
        UpdateIKEnabled();
    }

    /// <summary>Who moves while time stands still for others keeps its pose stiff.</summary>
    public void AllowIK(bool isAllowed)
    {
        isIKEnabledOverrideForFreezeTime = isAllowed;
        UpdateIKEnabled();
    }

    public void SetIKIterationCount(int aCount)
    {
        if (Body.BodyIK != null) Body.BodyIK.Iterations = aCount;
    }

    public void EnableLookIK(bool aEnable)
    {
        if (Body.LookIK != null) Body.LookIK.Enabled = aEnable;
    }

    public void Update(float dt)
    {
        Transform? gaze = Body.LookAtTransform;
        if (gaze != null) gaze.Position = KyGameUtility.CalcInterpolation(gaze.Position, Control.LookPoint(), Rate, dt, 0);
    }

    /// <summary>The head of its target or of who is near, or a point ahead.</summary>
    public Vector3 LookPoint()
    {
        KyBattleObject? seen = Control.TargetObj != null ? Control.TargetObj : Hero.NearObj;
        if (seen == null) return HeadPosition + Transform.Forward * Distance;
        return seen is KyBattleHero hero ? HeadOf(hero) : seen.Transform.Position + Vector3.UnitY * (HeadPosition.Y - Position.Y);
    }

    private static Vector3 HeadOf(KyBattleHero hero) =>
        hero.IsReady() && hero.HeroAnimation.HeadTransform is var head && head != null
            ? head.Position
            : hero.Transform.Position + Vector3.UnitY * hero.Height;

    private void UpdateIKEnabled()
    {
        bool isOn = isIKEnabled && isIKEnabledOverrideForFreezeTime;
        if (Body.BodyIK != null) Body.BodyIK.Enabled = isOn;
        if (Body.GrounderIK != null) Body.GrounderIK.Enabled = isOn;
    }
}
