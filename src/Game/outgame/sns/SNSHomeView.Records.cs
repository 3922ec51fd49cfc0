/*
 * Gives the home screen typed handles on its scene objects: each record groups a button or panel
 * with its images and labels, and the two abstract button types add the few methods that show, tap
 * or flag it. The records keep no visible state of their own; whether a button or badge is shown
 * is read from and written to the scene object itself. SNSButtonManager hands out the button
 * records, and the home view writes counts, texts and badges through them.
 */
namespace Main.Sns;

// The objects that the home screen is made of, as its template names them.
public sealed partial class SNSHomeView
{
    /// <summary>What all buttons of the home have.</summary>
    public abstract class ButtonRecord
    {
        public Button m_Button = null!;

        /// <summary>
        /// The object that carries the button component, so Show switches it together with
        /// everything below it.
        /// </summary>
        public SceneObject m_Root => m_Button.SceneObject;

        public void Show(bool isShown) => m_Root.SetActive(isShown);

        /// <summary>As if the player had tapped it: one that is switched off does nothing.</summary>
        public void Tap()
        {
            // Raises the same event that a tap raises, so the handlers added to Click run without
            // knowing the difference.
            if (m_Button.Interactable) m_Button.Click.Raise();
        }
    }

    /// <summary>A button that bears a flag while something waits behind it.</summary>
    public abstract class BadgedButton : ButtonRecord
    {
        private const int LargestCount = 99;

        public Image m_Badge = null!;

        public bool HasBadge
        {
            get => m_Badge.SceneObject.ActiveSelf;
            set => m_Badge.SceneObject.SetActive(value);
        }

        /// <summary>No flag for 0.</summary>
        public void ShowCount(int count)
        {
            // The badge may still be hidden from an earlier count of 0, so its label has to be
            // sought among inactive objects too; otherwise index 0 could find nothing. A count of
            // 99 reads "99", and 100 reads "99+".
            m_Badge.GetComponentsInChildren<TextLabel>(includeInactive: true)[0].Text =
                count > LargestCount ? $"{LargestCount}+" : $"{count}";
            // A negative count hides the badge just as 0 does.
            HasBadge = count > 0;
        }
    }

    /// <summary>A speech bubble beside a button.</summary>
    public abstract class BalloonRecord
    {
        public Image m_Bg = null!;
        public TextLabel m_Text = null!;

        public SceneObject m_Root => m_Bg.SceneObject;

        /// <summary>It comes, and goes again after a while.</summary>
        public void Say(string text)
        {
            m_Text.Text = text;
            m_Root.SetActive(true);
            // Starting each tweener from its beginning lets a second call, made while the bubble
            // is still up, run the whole appearance again with the new text.
            foreach (Tweener tween in m_Bg.GetComponents<Tweener>()) tween.PlayFromStart();
        }
    }

    [TemplateRecord]
    public sealed class Highlight : BadgedButton
    {
        public Balloon[] m_Balloons = [];

        [TemplateRecord]
        public sealed class Balloon : BalloonRecord
        {
            public Image m_Icon = null!;
        }
    }

    [TemplateRecord]
    public sealed class TimeLine : BadgedButton
    {
        public Image m_BadgeBattle = null!, m_BadgeLounge = null!;
        public Balloon[] m_Balloons = [];

        [TemplateRecord]
        public sealed class Balloon : BalloonRecord;
    }

    [TemplateRecord]
    public sealed class TimeReward : BadgedButton
    {
        public TextLabel m_SlotNumUse = null!, m_SlotNumMax = null!;
        /// <summary>
        /// Fills from 0 to 1 as the first reward comes nearer to opening, and stays full once it
        /// can be opened.
        /// </summary>
        public Image m_CoundDownBar = null!;
        public TextLabel m_CoundDownText = null!;
    }

    [TemplateRecord]
    public sealed class Mission : BadgedButton;

    [TemplateRecord]
    public sealed class Community : BadgedButton;

    [TemplateRecord]
    public sealed class RewardBox : BadgedButton;

    [TemplateRecord]
    public sealed class PeluPelu : BadgedButton;

    [TemplateRecord]
    public sealed class Lounge : BadgedButton;

    [TemplateRecord]
    public sealed class StageMaker : ButtonRecord;

    [TemplateRecord]
    public sealed class BroadcastLink : ButtonRecord;

    [TemplateRecord]
    public sealed class Home
    {
        public TimeRewardStart m_TimeRewardStart = new();

        /// <summary>A new box flies to its button.</summary>
        [TemplateRecord]
        public sealed class TimeRewardStart
        {
            /// <summary>
            /// CreateTimeRewardStart copies the template under the root once for each effect, and
            /// each copy is destroyed when it has played.
            /// </summary>
            public SceneObject m_Root = null!, m_EffectTemplate = null!;
        }
    }

    [TemplateRecord]
    public sealed class Banner
    {
        public SceneObject m_Root = null!;
        public Paginator m_ScrollRectPaginator = null!;
        public Button m_ArrowLeft = null!, m_ArrowRight = null!;
        public SceneObject m_BannerImageRoot = null!, m_BannerImageTemplate = null!;
        public SceneObject m_seasonIconPanel = null!;
        public Image[] m_SeasonalIcon = [];

        /// <summary>One page.</summary>
        public sealed record Content(RawImage m_ImageWeb, Button m_ButtonWeb, LayoutElement m_Layout);
    }
}
