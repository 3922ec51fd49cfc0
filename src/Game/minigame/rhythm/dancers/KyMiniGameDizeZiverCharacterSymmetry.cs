/*
 * Uses the first package for the middle figure and the second for all those at the sides, and
 * picks each picture by the beat count modulo the size of its set.
 */
namespace minigame.dizeZiver;

/// <summary>One in the middle, and others on both sides who all do the same.</summary>
public sealed class KyMiniGameDizeZiverCharacterSymmetry : KyMiniGameDizeZiverCharacterBase
{
    public Image imgCentor = null!;
    public Image[] imgSide = [];
    private Sprite[] centorSprites = [], sideSprites = [];

    public override void SwitchSprite(int count)
    {
        // Both sets stay empty until OnSpritesLoaded accepts the packages; until then the images
        // are left alone.
        if (centorSprites.Length == 0 || sideSprites.Length == 0) return;
        // With four middle and three side pictures, beat 5 shows number 1 in the middle and 2 at
        // the sides.
        imgCentor.Sprite = centorSprites[count % centorSprites.Length];
        foreach (Image side in imgSide) side.Sprite = sideSprites[count % sideSprites.Length];
    }

    protected override void OnSpritesLoaded()
    {
        if (!ValidateSpriteList()) return;
        (centorSprites, sideSprites) = (characterSpritesList[0]!, characterSpritesList[1]!);
        SwitchSprite(0);
    }

    private bool ValidateSpriteList() =>
        characterSpritesList.Count >= 2 && characterSpritesList.TrueForAll(static sprites => sprites is { Length: > 0 });
}
