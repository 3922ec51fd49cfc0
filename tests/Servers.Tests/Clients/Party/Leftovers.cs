namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/>: what its game holds at this moment, and what has come to that since the first look.</summary>
internal static class Leftovers
{
    private static HeapWalk? s_first, s_last;

    /// <summary>What there is to count, by name.</summary>
    public static (string Name, int Count)[] Look()
    {
        Pictures.DrawFrame();           // which lets go of what is drawn no more
        s_last = new HeapWalk();
        return
        [
            ("objects", s_last.Objects), ("dead", s_last.Dead), ("textures", s_last.Textures), ("assets", s_last.OtherAssets),
            ("subscriptions", s_last.Subscriptions), ("handlers", s_last.Handlers), ("routines", s_last.Routines),
            ("sounds", Mixer.Main.PlayingCount), ("all", s_last.All),
        ];
    }

    /// <summary>What is held now counts as the usual.</summary>
    public static void Remember() => s_first = s_last;

    public static string[] Grown(int most) => [.. s_last!.GrownSince(s_first).Take(most)];
}
