/*
 * Keeps the notification calls available while nothing is delivered: registering and clearing have
 * empty bodies, the authorization routine ends after one frame, and the last notification is null.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Consent, categories and received notifications, for platforms that have them. This one has none of them.</summary>
public static class MobileNotification
{
    public enum Category { Default, Hero }

    /// <summary>
    /// A value outside the enum gives an empty string, not an exception.
    /// </summary>
    public static string ToCategoryName(Category category) => category switch
    {
        Category.Default => "vdxDefaultNotification",
        Category.Hero => "vdxHeroNotification",
        _ => "",
    };

    public static void InitializeNotification() { }

    public static IEnumerator RequestAuthorization()
    {
        yield return null;
    }

    public static void RegisterNotification(
        int id, string title, string subTitle, string body, Category category, string iconName, TimeSpan timer, bool repeats)
    { }
    public static void ClearNotification(int id) { }
    public static void ClearAllNotification() { }
    public static string? GetLastNotificationDataJson() => null;
    /// <summary>
    /// The callback is dropped, so the dialog passed by KyLocalNotification does not open from
    /// here.
    /// </summary>
    public static void OnRecieveNotification(Action<string> callback) { }
}
