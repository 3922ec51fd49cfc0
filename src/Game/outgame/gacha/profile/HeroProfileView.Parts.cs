/*
 * Groups the template's objects for the hero profile screen, with the logic that belongs to each
 * group. Reference loads the roulette's sprites, Variation scrolls the row of costumes, and Medal
 * holds the slots that a medal change animates. BeforeDisplay waits for LoadMedalImage, so the
 * sprite lists are filled before a spin picks from them.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Main.Abatar;

// The groups of objects that the template hands to the screen.
public sealed partial class HeroProfileView
{
    /// <summary>The pictures that flash by while a medal is drawn.</summary>
    [TemplateRecord]
    public sealed class Reference
    {
        public Sprite? m_EmptyMedalBG;
        public string[] m_MedalBGFiles = [], m_MedalIconFiles = [];

        /// <summary>
        /// Set only when both groups have arrived, so a failed load is tried again at the next
        /// call.
        /// </summary>
        private bool isLoadImages;

        public List<Sprite> MedalBGs { get; private set; } = [];
        public List<Sprite> MedalIcons { get; private set; } = [];

        public IObservable<Unit> LoadMedalImage() => isLoadImages
            ? Observable.Return(Unit.Default)
            : Streams.WhenAll(LoadAll(m_MedalBGFiles), LoadAll(m_MedalIconFiles)).Do(groups =>
            {
                (MedalBGs, MedalIcons) = (groups[0], groups[1]);
                isLoadImages = true;
            }).AsUnit();

        /// <summary>
        /// Files that yield no sprite are left out, so a list can be shorter than its array of
        /// files.
        /// </summary>
        private static IObservable<List<Sprite>> LoadAll(string[] files) =>
            Streams.WhenAll(files.Select(static file => YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>("Medal/" + file, true)))
                .Select(static sprites => sprites.OfType<Sprite>().ToList());
    }

    [TemplateRecord]
    public sealed class Profile
    {
        public TextLabel m_TextName = null!, m_TextVariation = null!;
        public Image m_TypeIcon = null!;
    }

    /// <summary>The row of costumes.</summary>
    [TemplateRecord]
    public sealed class Variation
    {
        private const int ShownWhole = 5;
        private const float ItemWidth = 175, Slack = 100, EndMargin = 10;

        public HeroVariationIcon m_DefaultItem = null!;
        public RectTransform m_ItemParent = null!;
        public ScrollView m_ScrollRect = null!;

        /// <summary>Stands before costumes that are too few to scroll.</summary>
        public SceneObject m_OffsetSpace = null!;
        public SceneObject m_ArrowLeft = null!, m_ArrowRight = null!;

        public List<HeroVariationIcon> Items { get; } = [];

        public void SetupScrollPosition(int itemNum, int currentItemIndex)
        {
            bool scrolls = itemNum > ShownWhole;
            m_ScrollRect.Enabled = scrolls;
            m_OffsetSpace.SetActive(!scrolls);
            // Brings the worn costume into view. With 8 costumes and index 6, (6 - 4) * 175 - 100
            // = 250, so the row moves to -250. Up to index 4 the result is negative and the row
            // stays at its start, as it does for -1, when the costume isn't found.
            float x = scrolls ? -MathF.Max((currentItemIndex - (ShownWhole - 1)) * ItemWidth - Slack, 0) : 0;
            m_ItemParent.AnchoredPosition = m_ItemParent.AnchoredPosition with { X = x };
        }

        public void UpdateArrows()
        {
            // The part of the row that doesn't fit in the viewport. For a row of 1400 in a
            // viewport of 900 it is 500: the right arrow shows while x is above -490, the left one
            // once x is below -10.
            float hidden = m_ItemParent.Rect.Width - m_ScrollRect.Viewport!.Rect.Width, x = m_ItemParent.AnchoredPosition.X;
            m_ArrowRight.SetActive(hidden > 0 && x > EndMargin - hidden);
            m_ArrowLeft.SetActive(hidden > 0 && x < -EndMargin);
        }
    }

    /// <summary>The slots for medals.</summary>
    [TemplateRecord]
    public sealed class Medal
    {
        public Item[] m_Items = [];

        /// <summary>One slot.</summary>
        [TemplateRecord]
        public sealed class Item
        {
            public Button m_Button = null!;
            public Image m_ImageBG = null!, m_ImageIcon = null!, m_ImageLevelBase = null!;
            public TextLabel m_TextLevel = null!;
            public Animator m_Animator = null!, m_AnimatorSameColor = null!;
            public MedalAnimationEvent m_AnimationEvent = null!;

            /// <summary>The point of its animation at which the new medal is shown.</summary>
            [NotInTemplate] public float m_SkipNormalizedTime;

            /// <summary>
            /// Given by PrepareSlots and compared with a medal's medalIndex.
            /// </summary>
            public int Index { get; set; }
            public SceneObject m_Root => m_Button.SceneObject;
        }
    }
}
