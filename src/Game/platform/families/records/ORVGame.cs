using Zt.Orv;

namespace Vandrix;

/// <summary>A game of the platform's list.</summary>
public sealed class ORVGame(int index) : NativeRecord("OrvGame", index)
{
    public interface ORVLoadGamesCB { void OnGamesLoad(List<ORVGame> games, ORVResult result); }
}
