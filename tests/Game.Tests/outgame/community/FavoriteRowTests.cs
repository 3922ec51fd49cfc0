/*
 * Checks the row of favourite numbers, where 0 marks an empty place, and the width count of
 * profile labels.
 */
using Main.Account.Profile;

namespace Game.Tests;

public sealed class FavoriteRowTests
{
    /// <summary>
    /// The 9 fills the first 0, a 7 that is already there is not added again, and a row without a 0
    /// stays as it is.
    /// </summary>
    [TestCase(new[] { 7, 3, 0, 0, 0 }, 9, new[] { 7, 3, 9, 0, 0 })]
    [TestCase(new[] { 7, 3, 0, 0, 0 }, 7, new[] { 7, 3, 0, 0, 0 })]
    [TestCase(new[] { 7, 3 }, 9, new[] { 7, 3 })]
    public void A_number_goes_to_the_first_empty_place_once(int[] row, int number, int[] expected)
    {
        List<int> places = [.. row];
        FavoriteRow.TryAdd(places, number);
        Assert.That(places, Is.EqualTo(expected));
    }

    /// <summary>
    /// Swapping places 0 and 4 of 7, 3, 9, 0, 0 gives 0, 3, 9, 0, 7. The filled places then move up
    /// in order: 3, 9, 7, 0, 0.
    /// </summary>
    [TestCase(new[] { 7, 3, 9, 0, 0 }, 0, 4, new[] { 3, 9, 7, 0, 0 })]
    [TestCase(new[] { 7, 3, 9, 0, 0 }, 0, 2, new[] { 9, 3, 7, 0, 0 })]
    [TestCase(new[] { 5, 7, 0, 0 }, 3, 0, new[] { 7, 5, 0, 0 })]
    [TestCase(new[] { 5, 7 }, 1, 1, new[] { 5, 7 })]
    public void A_drop_swaps_two_places_and_the_filled_ones_close_up(int[] row, int x, int y, int[] expected)
    {
        List<int> places = [.. row];
        FavoriteRow.Swap(places, x, y);
        Assert.That(places, Is.EqualTo(expected));
    }

    /// <summary>
    /// A 0 between numbers does count as a difference, and a missing row differs from none. Both
    /// orders of the arguments must agree.
    /// </summary>
    [TestCase(new[] { 1, 2 }, new[] { 1, 2, 0, 0 }, false)]
    [TestCase(new[] { 1, 0, 2 }, new[] { 1, 2 }, true)]
    [TestCase(null, new[] { 1 }, false)]
    public void Empty_places_at_the_end_make_no_difference(int[]? x, int[]? y, bool differ) =>
        Assert.That((FavoriteRow.Differ(x, y), FavoriteRow.Differ(y, x)), Is.EqualTo((differ, differ)));

    /// <summary>
    /// "ab cd" has four narrow letters and a space that counts 2, which makes 6. Ten wide
    /// characters make 20.
    /// </summary>
    [TestCase("abcdefghijklmnopqrst", 20)]
    [TestCase("ab cd", 6)]
    [TestCase("十個全形文字剛剛好了", 20)]
    public void A_label_counts_wide_characters_and_spaces_twice(string text, int count) =>
        Assert.That(ProfileLabelUtility.CountTextAsHalfSizeCharacter(text), Is.EqualTo(count));
}
