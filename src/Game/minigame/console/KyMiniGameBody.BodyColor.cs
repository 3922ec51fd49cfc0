namespace Vandrix;

public sealed partial class KyMiniGameBody
{
    /// <summary>Dresses the console in one of its colour schemes.</summary>
    [TemplateRecord]
    public sealed class BodyColor
    {
        /// <summary>A scheme. Without a sprite the part keeps the one that it has.</summary>
        [TemplateRecord]
        public sealed class Config
        {
            public Sprite? m_BodyImage;
            public SceneObject? m_NameRoot;
            public Image[] m_NameImages = [];
            public Sprite? m_ButtonBaseImage, m_AButtonImage, m_AButtonEdgeImage, m_BButtonImage, m_BButtonEdgeImage;
            public Sprite? m_StartButtonImage, m_StartButtonEdgeImage, m_SelectButtonImage, m_SelectButtonEdgeImage;
            public Color m_EdgeColor, m_NameColor, m_AButtonColor, m_BButtonColor, m_ControlButtonTextColor, m_ButtonBackColor;
        }

        public Image? m_BodyImage, m_EdgeImage;

        /// <summary>The plate that is shown now.</summary>
        public SceneObject? m_NameRoot;
        public Image? m_ButtonBaseImage, m_AButtonImage, m_AButtonEdgeImage, m_BButtonImage, m_BButtonEdgeImage;
        public Image? m_StartButtonImage, m_StartButtonEdgeImage, m_SelectButtonImage, m_SelectButtonEdgeImage;
        public TextLabel? m_StartButtonText, m_SelectButtonText;

        /// <summary>The template itself shows the first scheme.</summary>
        [NotInTemplate] public int currentIndex;

        /// <summary>By <see cref="KyMiniGameManager.FrameColor"/>.</summary>
        public List<Config> config = [];

        public void SetColor(int index)
        {
            if (index < 0 || index >= config.Count || index == currentIndex) return;
            currentIndex = index;
            Config scheme = config[index];
            Dress(m_BodyImage, scheme.m_BodyImage);
            Dye(m_EdgeImage, scheme.m_EdgeColor);
            Dress(m_ButtonBaseImage, scheme.m_ButtonBaseImage);
            ShowName(scheme);
            DressNative(m_AButtonImage, scheme.m_AButtonImage, scheme.m_AButtonColor);
            DressNative(m_AButtonEdgeImage, scheme.m_AButtonEdgeImage, scheme.m_ButtonBackColor);
            DressNative(m_BButtonImage, scheme.m_BButtonImage, scheme.m_BButtonColor);
            DressNative(m_BButtonEdgeImage, scheme.m_BButtonEdgeImage, scheme.m_ButtonBackColor);
            Dress(m_StartButtonImage, scheme.m_StartButtonImage);
            Dress(m_StartButtonEdgeImage, scheme.m_StartButtonEdgeImage);
            Dye(m_StartButtonEdgeImage, scheme.m_ButtonBackColor);
            Dress(m_SelectButtonImage, scheme.m_SelectButtonImage);
            Dress(m_SelectButtonEdgeImage, scheme.m_SelectButtonEdgeImage);
            Dye(m_SelectButtonEdgeImage, scheme.m_ButtonBackColor);
            Dye(m_StartButtonText, scheme.m_ControlButtonTextColor);
            Dye(m_SelectButtonText, scheme.m_ControlButtonTextColor);
        }

        private void ShowName(Config scheme)
        {
            if (m_NameRoot != null) m_NameRoot!.SetActive(false);
            if (scheme.m_NameRoot != null)
            {
                m_NameRoot = scheme.m_NameRoot;
                m_NameRoot!.SetActive(true);
            }
            foreach (Image image in scheme.m_NameImages) image.Color = scheme.m_NameColor;
        }

        private static void Dress(Image? image, Sprite? sprite)
        {
            if (image != null && sprite != null) image!.Sprite = sprite;
        }

        private static void Dye(Graphic? graphic, Color color)
        {
            if (graphic != null) graphic!.Color = color;
        }

        private static void DressNative(Image? image, Sprite? sprite, Color color)
        {
            if (image == null) return;
            Dress(image, sprite);
            Dye(image, color);
            if (image!.Type == ImageType.Simple) image.SetNativeSize();
        }
    }
}
