namespace Vandrix;

/// <summary>The lounge's tuning values, which its start reads from the tables.</summary>
public sealed class KyLobbyParam : Singleton<KyLobbyParam>
{
    /// <summary>Who is lower has fallen off the stage; and from how high those who have fallen come back.</summary>
    public float FALLING_HEIGHT = -40, RESPAWN_HEIGHT = 30;

    /// <summary>Further heroes are shown as stand-ins.</summary>
    public int MAX_DISPLAY_HERO = 30;
    public int ROOM_MEMBER_CAPACITY = 30;

    /// <summary>The arrival of the season's first so many is announced.</summary>
    public int NOTIFY_RANKING_ORDER = 100;

    /// <summary>A thing that lies about jumps to where it ought to be when it is farther from there than this.</summary>
    public float MOVABLE_OBJECT_WARP_DISTANCE = 5;

    /// <summary>After so many seconds it goes home, unless it lies this near to it.</summary>
    public float MOVABLE_OBJECT_AUTO_RESPAWN_SECOND = 600, MOVABLE_OBJECT_NOT_AUTO_RESPAWN_DISTANCE = 5;

    /// <summary>Seconds without a word after which another player's hero stands still.</summary>
    public float TIME_TO_STOP_HERO_AFTER_SYNC_STOPS = 1.5f;
}
