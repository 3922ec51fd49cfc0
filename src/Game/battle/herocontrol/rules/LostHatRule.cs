namespace Vandrix;

/// <summary>In one of its costumes the hero loses its hat for good as soon as it uses its special.</summary>
public sealed class LostHatRule : HeroRule
{
    public int Costume;

    public override void CallForSpecial()
    {
        if (Control.CostumeNo != Costume) return;
        Hero.HeroAnimation.SetBoneScale("hat", Vector3.Zero);
        Control.UpdateFaceUI();
    }
}
