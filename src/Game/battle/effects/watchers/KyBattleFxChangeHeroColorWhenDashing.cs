/*
 * Gives HeroColorWatcher the colour and outline alpha scale to show while the hero is invisible,
 * testing the local flag for the local player's hero and the remote flag for any other.
 */
namespace Vandrix;

/// <summary>Fades a hero while its dash makes it invisible.</summary>
public sealed class KyBattleFxChangeHeroColorWhenDashing : HeroColorWatcher
{
    public Color DashingColor;
    public float DashingOutlineAlphaScale = 1;

    private bool lastIsInvisible;

    protected override (Color Color, float OutlineAlphaScale) StateLook => (DashingColor, DashingOutlineAlphaScale);
    protected override bool IgnoresTimeScale => true;
    protected override bool WasInState { get => lastIsInvisible; set => lastIsInvisible = value; }

    protected override bool IsInState(KyBattleHeroControl hero) => hero.IsLocalPlayer ? hero.IsLocalInvisible : hero.IsRemoteInvisible;
}
