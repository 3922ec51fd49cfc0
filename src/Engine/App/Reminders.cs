namespace Engine;

/// <summary>A notice for the player while he is away.</summary>
/// <param name="Seconds">from when it was set</param>
public sealed record Reminder(int Id, string Title, string Body, int Seconds);

/// <summary>
/// The reminders that the game has set. A phone's system would show them while the game is closed; a desktop runs nothing for a program
/// that has ended, so here they are only listed, and end with it.
/// </summary>
public static class Reminders
{
    private static readonly SortedDictionary<int, Reminder> s_pending = [];

    static Reminders() => Loop.WasReset += s_pending.Clear;

    /// <summary>By their ids.</summary>
    public static IReadOnlyCollection<Reminder> Pending => s_pending.Values;

    /// <summary>Takes the place of one with the same id.</summary>
    public static void Set(Reminder reminder) => s_pending[reminder.Id] = reminder;

    public static void Cancel(int id) => s_pending.Remove(id);
}
