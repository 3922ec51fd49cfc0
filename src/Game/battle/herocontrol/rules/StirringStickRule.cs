namespace Vandrix;

/// <summary>Between two throws the hero holds its weapon, and not the stick.</summary>
public sealed class StirringStickRule : HeroRule
{
    public override void EndFrame()
    {
        if (!Hero.IsIdle()) return;
        Hero.HeroAnimation.SetBoneScale("Stirringstick1", Vector3.Zero);
        Hero.HeroAnimation.SetBoneScale("weapon1", Vector3.One);
    }
}
