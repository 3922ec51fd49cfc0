/*
 * Puts texts before the player in windows, and turns a window into a step that a Chain can wait
 * for. Tell makes such a step from Open and UntilClosed, so the lesson rests until the player
 * closes the window, while Ask ends once the window is shown and leaves the closing to the lesson.
 * The ShowWindowAsObservable overloads build on one another and end in Show, which copies the
 * template onto the canvas shared with the markers. Their settings are made in Do, before the
 * lesson's next step runs.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

// What lessons say.
public sealed partial class KyTutorialManager
{
    private const string GoalTemplateName = "Tutorial/TutorialGoal";

    /// <summary>
    /// A window type without an entry makes GetWindowTemplateAsObservable throw
    /// KeyNotFoundException.
    /// </summary>
    private static readonly Dictionary<TutorialWindowType, string> templateNamesForWindow = new()
    {
        [TutorialWindowType.Full] = "Tutorial/TutorialWindowFull",
        [TutorialWindowType.Top] = "Tutorial/TutorialWindowTop",
        [TutorialWindowType.Mid] = "Tutorial/TutorialWindowMid",
        [TutorialWindowType.Bot] = "Tutorial/TutorialWindowBot",
        [TutorialWindowType.Centre] = "Tutorial/TutorialWindowCentre",
        [TutorialWindowType.Banner] = "Tutorial/TutorialWindowBanner",
    };

    public IObservable<SceneObject> GetWindowTemplateAsObservable(TutorialWindowType type) => templates.Get(templateNamesForWindow[type]);

    /// <summary>
    /// The other overloads rest on this one. With registerButtonClose false nothing is registered
    /// here, and the closing is left to the caller.
    /// </summary>
    public IObservable<KyTutorialWindow> ShowWindowAsObservable(TutorialWindowType type, bool registerButtonClose) =>
        Show<KyTutorialWindow>(() => GetWindowTemplateAsObservable(type)).Do(window =>
        {
            if (registerButtonClose) window.RegisterCloseToButton(type);
        });

    public IObservable<KyTutorialWindow> ShowWindowAsObservable(TutorialWindowType type, string bodyText, bool registerButtonClose) =>
        ShowWindowAsObservable(type, registerButtonClose).Do(window =>
        {
            window.SetBodyText(bodyText);
            window.SetBodyImage(null);
        });

    public IObservable<KyTutorialWindow> ShowWindowAsObservable(TutorialWindowType type, string headerText, string bodyText,
        Sprite? bodySprite, bool registerButtonClose, bool backButtonAsClose) =>
        ShowWindowAsObservable(type, headerText, bodySprite, registerButtonClose).Do(window =>
        {
            window.SetBodyText(bodyText);
            window.SetBackButtonAsClose(backButtonAsClose);
        });

    public IObservable<KyTutorialWindow> ShowWindowAsObservable(TutorialWindowType type, string headerText, Sprite? bodySprite,
        bool registerButtonClose) =>
        ShowWindowAsObservable(type, registerButtonClose).Do(window =>
        {
            window.SetHeaderText(headerText);
            window.SetBodyImage(bodySprite);
        });

    public IObservable<KyTutorialWindow> ShowBannerWindowAsObservable(string webBannerUrl, bool registerButtonClose) =>
        ShowWindowAsObservable(TutorialWindowType.Banner, registerButtonClose).Do(window => window.SetWebImage(webBannerUrl));

    private static string Text(TEXT_ID_TUTORIAL id) => KyMasterDataText.GetText(id);

    /// <summary>
    /// A null or empty text in the master data gives builtIn, so the header is not blank even then.
    /// </summary>
    private static string Text(TEXT_ID_TUTORIAL id, string builtIn) => Text(id) is { Length: > 0 } text ? text : builtIn;

    private static IObservable<Unit> UntilClosed(IObservable<KyTutorialWindow> shown) =>
        shown.SelectMany(static window => window.OnCloseAsObservable());

    private IObservable<KyTutorialWindow> Open(TutorialWindowType type, string header, TEXT_ID_TUTORIAL body) =>
        ShowWindowAsObservable(type, header, null, registerButtonClose: true).Do(window => window.Say(body));

    /// <summary>A window for each text, until the player has closed the last.</summary>
    private IObservable<Unit> Tell(TutorialWindowType type, string header, params TEXT_ID_TUTORIAL[] bodies) =>
        Chain.Of(bodies.Select(body => UntilClosed(Open(type, header, body))));

    /// <summary>A window that says what to do and stays until the lesson closes it.</summary>
    private Awaited<KyTutorialWindow> Ask(TutorialWindowType type, string header, TEXT_ID_TUTORIAL body) =>
        new(Open(type, header, body).Do(static window =>
        {
            // Open is meant for windows that the player closes, so the background, its button and
            // the arrow are switched off here; the lesson keeps the Awaited and closes the window
            // through its Value.
            window.SetBackgroundVisibility(false);
            window.SetBackgroundButtonEnabled(false);
            window.IsArrowVisible = false;
        }));

    /// <summary>A page over the whole screen, which the back key closes too.</summary>
    /// <param name="picture">the name of an asset</param>
    private IObservable<Unit> ShowPage(string header, TEXT_ID_TUTORIAL body, string? picture = null)
    {
        // Without a picture a stream of one null takes the place of the load, so both cases go on
        // through the same SelectMany.
        IObservable<Sprite?> load = picture is null
            ? Observable.Return<Sprite?>(null)
            : YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(picture, true);
        // The window opens only when the load has given its sprite, so the page does not appear
        // first without its picture.
        return UntilClosed(load
            .SelectMany(sprite => ShowWindowAsObservable(TutorialWindowType.Full, header, "", sprite, true, backButtonAsClose: true))
            .Do(window => window.Say(body)));
    }

    /// <summary>While the battle runs freely, a line tells what the lesson waits for.</summary>
    private IEnumerable<IObservable<Unit>> WithGoal(TEXT_ID_TUTORIAL goal, Func<IObservable<Unit>> wait)
    {
        Awaited<KyTutorialWindow> line = new(Show<KyTutorialWindow>(() => templates.Get(GoalTemplateName)));
        yield return line;
        line.Value.Say(goal);
        // The wait comes as a function so that the lesson's method is called only here, with the
        // goal already set. For WaitLvUp, the line stands until that stream gives its first value
        // or ends.
        yield return wait();
        line.Value.Close();
    }
}
