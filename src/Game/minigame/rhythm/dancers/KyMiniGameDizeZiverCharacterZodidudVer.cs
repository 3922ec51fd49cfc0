/*
 * Starts with one figure and shows another when the summed fever reaches a new high that is enough
 * for one more. Initialize takes the limit and the step from the difficulty, AddFeverRate brings
 * in the figures, and SwitchSprite gives the visible ones their picture for the beat.
 */
using static Vandrix.MASTER_DIZEZIVER_ID;

namespace minigame.dizeZiver;

/// <summary>A crowd that grows as long as the player does well. Nobody leaves before the song is over.</summary>
public sealed class KyMiniGameDizeZiverCharacterZodidudVer : KyMiniGameDizeZiverCharacterBase
{
    public Image[] imgCharacters = [];

    /// <summary>How many can come.</summary>
    public int appearCountEasy = 3, appearCountNormal = 5, appearCountHard = 10;

    /// <summary>How much fever brings one more.</summary>
    private float appearParRate = 0.07f;
    /// <summary>
    /// The highest sum reached so far, and the present sum, which falls when a negative rate is
    /// added.
    /// </summary>
    private float maxFeverRate, currentFeverRate;
    private int maxCharacters = 10, currentCharacters = 1;

    public override void Initialize(MASTER_DIZEZIVER_ID difficulty)
    {
        base.Initialize(difficulty);
        maxFeverRate = currentFeverRate = 0;
        KyMasterDataAllRecord rates = KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_DIZEZIVER_ALLCHARACTER_APPEAR_RATE)!;
        (maxCharacters, float rate, int count) = difficulty switch
        {
            LEVEL_YWI_AS_EASY => (appearCountEasy, rates.param1, appearCountEasy),
            LEVEL_NMN_AS_NORMAL => (appearCountNormal, rates.param2, appearCountNormal),
            LEVEL_TYI_AS_HARD => (appearCountHard, rates.param3, appearCountHard),
            _ => (10, rates.param3, appearCountHard),
        };
        // A rate of 0.8 over a count of 4 gives 0.2: the second figure needs a sum of 0.2, the
        // third 0.4.
        appearParRate = rate / count;
        currentCharacters = 1;
        for (int i = 0; i < imgCharacters.Length; i++) imgCharacters[i].SceneObject.SetActive(i == 0);
    }

    public override void SwitchSprite(int count)
    {
        // Figures and packages are paired by index, so the shorter list sets the end.
        for (int i = 0; i < imgCharacters.Length && i < characterSpritesList.Count; i++)
            if (characterSpritesList[i] is { Length: > 0 } sprites && imgCharacters[i].SceneObject.ActiveSelf)
                imgCharacters[i].Sprite = sprites[count % sprites.Length];
    }

    public override void AddFeverRate(float rate)
    {
        currentFeverRate += rate;
        // After a drop, the sum must pass its old peak before anyone else can come.
        if (currentFeverRate <= maxFeverRate) return;
        maxFeverRate = currentFeverRate;
        if (currentCharacters >= Math.Min(maxCharacters, imgCharacters.Length) || currentFeverRate < appearParRate * currentCharacters)
            return;
        // The number of visible figures is also the index of the next one. One call adds at most
        // one, however large the rate.
        imgCharacters[currentCharacters++].SceneObject.SetActive(true);
    }

    protected override void OnSpritesLoaded()
    {
        // Hidden figures get a picture too, so a newcomer has one to show before its first beat.
        for (int i = 0; i < imgCharacters.Length && i < characterSpritesList.Count; i++)
            if (characterSpritesList[i] is { Length: > 0 } sprites) imgCharacters[i].Sprite = sprites[0];
    }
}
