namespace battle;

public sealed partial class MltSyncHeroBuff
{
    private const int BuffsPerDatagram = 19;

    /// <summary>
    /// Adds a hero's buffs to the last message, or to a new one when that would hold too many. A hero's buffs stay together.
    /// </summary>
    public static void Add(List<MltSyncHeroBuff> messages, structure.SyncHeroBuffInfo hero)
    {
        if (messages.Count == 0 || messages[^1].CountBuffs() + hero.buffList.Count > BuffsPerDatagram) messages.Add(new MltSyncHeroBuff());
        messages[^1].heroBuffs.Add(hero);
    }

    private int CountBuffs()
    {
        int count = 0;
        foreach (var hero in heroBuffs) count += hero.buffList.Count;
        return count;
    }
}
