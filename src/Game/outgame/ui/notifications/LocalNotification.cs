namespace Vandrix;

/// <summary>Hands reminders to the device.</summary>
public static class LocalNotification
{
    /// <summary>Nothing without both texts, or for less than a second.</summary>
    public static void SetLocalNotification(int id, string? title, string? body, int secAfter)
    {
        if (!string.IsNullOrEmpty(title) && !string.IsNullOrEmpty(body) && secAfter >= 1)
            Reminders.Set(new Reminder(id, title, body, secAfter));
    }

    public static void CancelLocalNotification(int id) => Reminders.Cancel(id);

    /// <summary>This platform needs nobody's consent.</summary>
    public static void RegisterForNotifications() { }
}
