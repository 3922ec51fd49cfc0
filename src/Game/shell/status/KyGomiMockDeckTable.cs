namespace Vandrix;

/// <summary>Decks for players who come without one.</summary>
public static class KyGomiMockDeckTable
{
    private static readonly List<int[]> m_list = [.. Enumerable.Range(0, 8).Select(static _ => new[] { 100001, 100002, 120001, 120002 })];

    public static int GetIdRandom() => Randoms.Range(0, m_list.Count);

    public static int[] GetRandom() => m_list[GetIdRandom()];

    public static int[]? GetByIndex(int aIndex) => aIndex >= 0 && aIndex < m_list.Count ? m_list[aIndex] : null;
}
