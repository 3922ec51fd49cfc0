/*
 * Holds two sort keys with their directions, a range of stars and the attributes to show, with
 * init setting the starting choice.
 */
namespace Main.Account;

public enum SortParam { SORT_PARAM_STAR, SORT_PARAM_LEVEL, SORT_PARAM_ATTACK, SORT_PARAM_GUARD, SORT_PARAM_LIFE, SORT_PARAM_SPEED }

/// <summary>An order of cards by two keys, and the stars and attributes that are shown.</summary>
public struct CardSort
{
    public const int FewestStars = 1, MostStars = 10;

    public SortParam sortParam1;
    public bool desc1;
    public SortParam sortParam2;
    public bool desc2;
    public int StarMin, StarMax;
    /// <summary>
    /// Copies of the struct share this list.
    /// </summary>
    public List<int> attrTypes;

    /// <summary>
    /// A default struct has a null attrTypes and a star range of 0 to 0, so this runs before use.
    /// </summary>
    public void init()
    {
        (sortParam1, desc1) = (SortParam.SORT_PARAM_STAR, true);
        (sortParam2, desc2) = (SortParam.SORT_PARAM_LEVEL, true);
        (StarMin, StarMax) = (FewestStars, MostStars);
        attrTypes = [(int)MASTER_CARD_ID.TYPE_FIRE, (int)MASTER_CARD_ID.TYPE_WATER, (int)MASTER_CARD_ID.TYPE_NATURE];
    }
}
