namespace Vandrix;

/// <summary>Runs the commands that a hero's clips name.</summary>
public sealed partial class KyBattleHeroCustom : Component
{
    public KyHeroColorChange? HeroColorChange { get; }
    public void LazyInitialize() { }
    public void SendCustom(KyBattleHeroControl aBattleHeroControl, string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) { }
}
