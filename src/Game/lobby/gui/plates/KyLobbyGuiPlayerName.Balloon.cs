using System.Reactive.Disposables;
using common;

namespace Vandrix;

// What the player has just said.
public sealed partial class KyLobbyGuiPlayerName
{
    /// <summary>Opens and closes the balloon.</summary>
    public Animator m_animChatMessage = null!;
    public RectTransform m_rectBalloon = null!;
    public BoxCollider2D m_colliderBalloon = null!;
    public KyLobbyGuiBalloonAdjuster m_balloonAdjuster = null!;

    public SceneObject m_goChatMessageRoot = null!;
    public RectTransform m_rectChatMessage = null!;
    public TextLabel m_txtNameInChat = null!, m_txtChatMessage = null!;
    public Image m_imgPlayerIconInChat = null!;

    public SceneObject m_goStampRoot = null!;
    public RectTransform m_rectStamp = null!;
    public TextLabel m_txtNameInStamp = null!;
    public Image m_imgPlayerIconInStamp = null!, m_imgStamp = null!;

    /// <summary>In the order of <see cref="EBalloonArrow"/>.</summary>
    public Image[] m_imgChatArrow = [], m_imgStampArrow = [];
    public RectTransform[] m_rectChatArrow = [], m_rectStampArrow = [];

    // In units of the balloon: from its foot to the middle that the arrows start from, from where on they grow, and their length.
    public float m_arrowTopBottomSwitchOffset = 450, m_arrowTopBottomExpandStartOffset = 300, m_arrowLeftRightExpandStartOffset = 300;
    public float m_arrowMinHeight = 26, m_arrowMaxHeight = 100;

    /// <summary>In degrees.</summary>
    public float m_arrowMaxRotation = 30;

    private readonly float[] m_balloonArrowBaseRotationZ = new float[4];

    /// <summary>What waits for the balloon: its size, its picture and its end.</summary>
    private readonly CompositeDisposable m_disposableBalloon = [];
    private EDispType m_dispType;

    public enum EDispType { Info, Chat, Stamp }
    public enum EBalloonArrow { Top, Bottom, Left, Right }

    public KyLobbyGuiBalloonAdjuster BalloonAdjuster => m_balloonAdjuster;

    private RectTransform Balloon => m_dispType == EDispType.Chat ? m_rectChatMessage : m_rectStamp;

    public void Speak(ChatMessage aChatMsg)
    {
        bool isText = aChatMsg.messageType is MessageType.MESTYPE_FREE or MessageType.MESTYPE_FIXED;
        m_goChatMessageRoot.SetActive(isText);
        m_goStampRoot.SetActive(!isText);
        m_disposableBalloon.Clear();
        if (isText) m_txtChatMessage.Text = aChatMsg.chatMessage;
        else ShowStamp(aChatMsg.stampId);
        m_animChatMessage.SetTrigger("PlayChatBalloon01");
        float seconds = KyLobbyGuiPlayerNameManager.Instance.m_chatBalloonDuration;
        m_disposableBalloon.Add(Streams.Timer(seconds).Subscribe(_ => m_animChatMessage.SetTrigger("PlayChatBalloon02")));
        KyAudioManager.PlaySe("se_lobby_plpop");
        m_balloonAdjuster.ResetAdjust();
        m_dispType = isText ? EDispType.Chat : EDispType.Stamp;
        m_disposableBalloon.Add(Streams.NextFrame().Subscribe(_ => FitCollider()));
        KyBattleGuiNameSorter.ForceSort();
        isDirty = true;
    }

    public void OnEndBalloonAnimation()
    {
        m_goChatMessageRoot.SetActive(false);
        m_goStampRoot.SetActive(false);
        m_dispType = EDispType.Info;
        isDirty = true;
        KyBattleGuiNameSorter.ForceSort();
    }

    private void ShowStamp(int stampId)
    {
        if (KyMasterDataLoungeStamp.Instance.GetRecordById(stampId) is { file_name.Length: > 0 } stamp)
            m_disposableBalloon.Add(m_imgStamp.ShowLoaded(stamp.Path()));
    }

    /// <summary>The balloon is as large as its text, once that has been laid out.</summary>
    private void FitCollider()
    {
        Vector2 size = Balloon.Rect.Size;
        m_colliderBalloon.Offset = new Vector2(0, size.Y / 2);
        m_colliderBalloon.Size = size;
    }

    private void NoteArrowAngles()
    {
        for (int i = 0; i < m_balloonArrowBaseRotationZ.Length; i++)
            m_balloonArrowBaseRotationZ[i] = m_rectChatArrow[i].LocalEulerAngles.Z;
    }

    /// <summary>From the balloon, wherever it has been pushed, to the speaker.</summary>
    private void PointArrow()
    {
        Vector3 from = m_rectBalloon.LocalPosition;
        Vector2 way = -new Vector2(from.X, from.Y + m_arrowTopBottomSwitchOffset), far = Vector2.Abs(way);
        bool isSideways = far.X > Balloon.Rect.Width / 2 && far.X > far.Y;
        EBalloonArrow arrow = isSideways
            ? way.X > 0 ? EBalloonArrow.Right : EBalloonArrow.Left
            : way.Y > 0 ? EBalloonArrow.Top : EBalloonArrow.Bottom;
        float aside = isSideways ? far.Y : far.X, ahead = isSideways ? far.X : far.Y;
        float angle = MathF.Min(m_arrowMaxRotation, MathF.Atan2(aside, ahead) / Maths.DegreesToRadians);
        bool isClockwise = arrow switch
        {
            EBalloonArrow.Right => way.Y < 0,
            EBalloonArrow.Left => way.Y > 0,
            EBalloonArrow.Top => way.X > 0,
            _ => way.X < 0,
        };
        float longer = MathF.Max(0, ahead - (isSideways ? m_arrowTopBottomExpandStartOffset : m_arrowLeftRightExpandStartOffset));
        float length = Math.Clamp(m_arrowMinHeight + longer, m_arrowMinHeight, m_arrowMaxHeight);
        Draw(arrow, length, m_balloonArrowBaseRotationZ[(int)arrow] + (isClockwise ? -angle : angle));
    }

    private void Draw(EBalloonArrow arrow, float length, float angle)
    {
        Image[] images = m_dispType == EDispType.Chat ? m_imgChatArrow : m_imgStampArrow;
        for (int i = 0; i < images.Length; i++) images[i].Enabled = i == (int)arrow;
        RectTransform shown = (m_dispType == EDispType.Chat ? m_rectChatArrow : m_rectStampArrow)[(int)arrow];
        shown.SizeDelta = new Vector2(m_arrowMinHeight, length);
        shown.LocalRotation = Maths.Euler(0, 0, angle);
    }
}
