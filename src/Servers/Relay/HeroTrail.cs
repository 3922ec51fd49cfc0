using System.Numerics;
using structure;

namespace Servers.Relay;

/// <summary>How far all have seen a hero go and recover.</summary>
internal sealed class HeroTrail
{
    private Position? _place;
    private int _hitPoints;

    public float Metres { get; private set; }

    /// <summary>Hit points, without those of a new life.</summary>
    public long Recovered { get; private set; }

    public void Follow(SyncHeroInfo hero)
    {
        if (hero.pos is not { } place) return;
        if (_place is { } last)
        {
            Metres += Vector3.Distance(new Vector3(last.x, last.y, last.z), new Vector3(place.x, place.y, place.z));
            if (_hitPoints > 0) Recovered += Math.Max(0, hero.hp - _hitPoints);
        }
        (_place, _hitPoints) = (place, hero.hp);
    }
}
