/*
 * Turns the state of toggles and sliders into a CardSort and hands it out through onSortCard. The
 * code here attaches no handlers; the public methods are the entry points for the controls. Only
 * OnSort reads the controls and raises the event, while OnReset merely sets them. The CardSort is
 * kept between calls, so a sort key without a chosen toggle carries over from the last one.
 */
namespace Main.Account;

/// <summary>A panel whose controls make up a <see cref="CardSort"/>. Its template binds them, and whoever is to hear of it.</summary>
public sealed class CardDisplaySetting : Component
{
    private const float TurnSeconds = 0.25f;
    private static readonly Vector3 s_halfTurn = new(0, 0, 180);

    public Toggle tglStarDesc = null!, tglLvDesc = null!, tglAttackDesc = null!, tglGuardDesc = null!, tglLifeDesc = null!;
    public Toggle tglSpeedDesc = null!, tglStarAsc = null!, tglLvAsc = null!, tglAttackAsc = null!, tglGuardAsc = null!;
    public Toggle tglLifeAsc = null!, tglSpeedAsc = null!;
    public Toggle tglStarDesc2 = null!, tglLvDesc2 = null!, tglAttackDesc2 = null!, tglGuardDesc2 = null!, tglLifeDesc2 = null!;
    public Toggle tglSpeedDesc2 = null!, tglStarAsc2 = null!, tglLvAsc2 = null!, tglAttackAsc2 = null!, tglGuardAsc2 = null!;
    public Toggle tglLifeAsc2 = null!, tglSpeedAsc2 = null!;
    public Slider sldStarMin = null!, sldStarMax = null!;
    public TextLabel txtStarMin = null!, txtStarMax = null!;
    public Toggle tglFire = null!, tglWater = null!, tglTree = null!;
    public UiEvent<CardSort> onSortCard = new();

    private CardSort cardSort;

    /// <summary>
    /// A count of 0 or less, or above max, shows all stars full. With max 5, a count of 3 gives
    /// three full and two empty stars, and a count of 0 gives five full ones.
    /// </summary>
    public static void SetStarText(int max, int count, TextLabel text)
    {
        int full = count <= 0 || count > max ? max : count;
        text.Text = new string('★', full) + new string('☆', max - full);
    }

    /// <summary>
    /// Turns the object by half a turn for true and back again for false.
    /// </summary>
    public static void SortChanged(bool order, SceneObject obj) =>
        RotationTween.Begin(obj, order ? Vector3.Zero : s_halfTurn, order ? s_halfTurn : Vector3.Zero, TurnSeconds);

    public void OnSort()
    {
        // Both arrays have to list the toggles in the numeric order of SortParam, because ReadKey
        // turns the position into the key.
        ReadKey(
            [tglStarDesc, tglLvDesc, tglAttackDesc, tglGuardDesc, tglLifeDesc, tglSpeedDesc],
            [tglStarAsc, tglLvAsc, tglAttackAsc, tglGuardAsc, tglLifeAsc, tglSpeedAsc],
            ref cardSort.sortParam1, ref cardSort.desc1);
        ReadKey(
            [tglStarDesc2, tglLvDesc2, tglAttackDesc2, tglGuardDesc2, tglLifeDesc2, tglSpeedDesc2],
            [tglStarAsc2, tglLvAsc2, tglAttackAsc2, tglGuardAsc2, tglLifeAsc2, tglSpeedAsc2],
            ref cardSort.sortParam2, ref cardSort.desc2);
        (cardSort.StarMin, cardSort.StarMax) = ((int)sldStarMin.Value, (int)sldStarMax.Value);
        // A new list each time, so that one handed out by an earlier Raise does not change
        // afterwards. With all three toggles off it stays empty.
        cardSort.attrTypes = [];
        if (tglFire.IsOn) cardSort.attrTypes.Add((int)MASTER_CARD_ID.TYPE_FIRE);
        if (tglWater.IsOn) cardSort.attrTypes.Add((int)MASTER_CARD_ID.TYPE_WATER);
        if (tglTree.IsOn) cardSort.attrTypes.Add((int)MASTER_CARD_ID.TYPE_NATURE);
        onSortCard.Raise(cardSort);
    }

    /// <summary>
    /// The slider's fraction is cut off just as in OnSort, so the stars shown match the limit that
    /// is used.
    /// </summary>
    public void OnMinStarChanged(float value) => SetStarText(CardSort.MostStars, (int)value, txtStarMin);
    public void OnMaxStarChanged(float value) => SetStarText(CardSort.MostStars, (int)value, txtStarMax);

    /// <summary>
    /// Sets star, falling, as the first key, level, falling, as the second, the full range of stars
    /// and all three attributes.
    /// </summary>
    public void OnReset()
    {
        tglStarDesc.IsOn = true;
        tglLvDesc2.IsOn = true;
        sldStarMin.Value = CardSort.FewestStars;
        sldStarMax.Value = CardSort.MostStars;
        tglFire.IsOn = true;
        tglTree.IsOn = true;
        tglWater.IsOn = true;
    }

    /// <summary>
    /// Gives the keys their starting values, which ReadKey keeps as long as no toggle is on.
    /// </summary>
    protected override void StartStep() => cardSort.init();

    /// <summary>The first toggle that is on decides; with none the key stays.</summary>
    private static void ReadKey(Toggle[] falling, Toggle[] rising, ref SortParam key, ref bool isFalling)
    {
        // Falling toggles come first, so they win over rising ones. With six of each, tglGuardAsc
        // is at place 9: 9 % 6 = 3 is the key, and since 9 is not below 6 the order is rising.
        int first = Array.FindIndex([.. falling, .. rising], static (Toggle toggle) => toggle.IsOn);
        if (first >= 0) (key, isFalling) = ((SortParam)(first % falling.Length), first < falling.Length);
    }
}
