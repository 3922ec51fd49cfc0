namespace battle;

public sealed partial class MltSyncHero
{
    private const int HeroesPerDatagram = 6;

    /// <summary>
    /// Moves the first heroes into a message to be sent before this one, when all are too many for one datagram; null when they fit.
    /// </summary>
    public MltSyncHero? Split()
    {
        if (heroes.Count <= HeroesPerDatagram) return null;
        var first = new MltSyncHero { syncSkillObjCount = syncSkillObjCount };
        first.heroes.AddRange(heroes[..HeroesPerDatagram]);
        heroes.RemoveRange(0, HeroesPerDatagram);
        return first;
    }
}
