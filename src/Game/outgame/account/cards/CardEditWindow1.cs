/*
 * Opens and closes the window below the deck by running one scale tween forwards or backwards.
 * Each step of the tween calls MakeRoom, which widens the parent's top margin so that the cards
 * below move along. m_CardId tells the state: Show sets it, Close clears it, and the tween's end
 * handler reads it to decide whether the object stays active. CreationStep has to measure the
 * resting sizes before the first tween changes them.
 */
using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>The window below the deck's cards. It lies in the upper margin of its parent's layout, which grows with it.</summary>
public sealed class CardEditWindow1 : CardEditWindow
{
    private LayoutGroup m_holder = null!;
    private TweenScaleExt tcaleExttScaleExt = null!;
    private LayoutElement thisLayoutElement = null!;
    private float marginTopDefault, thisHeight, arrowHeight;

    public int m_CardIndex { get; private set; }

    /// <summary>How far it pushes down what stands below it.</summary>
    public float RoomTaken => m_holder.MarginTop - marginTopDefault;

    public bool IsOpen() => m_CardId != 0;
    public int GetOpendCardId() => m_CardId;
    public int GetOpendCardIndex() => m_CardIndex;

    /// <summary>Opens it for a card, or closes it if it shows that one.</summary>
    public void Show(int cardId, int cardIndex)
    {
        if (cardId == m_CardId)
        {
            Close();
            return;
        }
        // Fully open means active with no tween running. Then only the contents change; a window
        // that is closed or still moving plays the opening from its start.
        bool standsOpen = SceneObject.ActiveSelf && !tcaleExttScaleExt.Enabled;
        SceneObject.SetActive(true);
        SetData(cardId, cardIndex);
        OnOpen.Raise();
        if (!standsOpen) tcaleExttScaleExt.PlayFromStart();
    }

    public void Close()
    {
        MainViewArgs.Instance.CardId = 0;
        // Cleared before the tween starts, so that IsOpen is false when it ends and the object is
        // switched off.
        m_CardId = m_CardIndex = 0;
        OnClose.Raise();
        tcaleExttScaleExt.PlayFromStart(forward: false);
    }

    public override void SetData(int cardId, int cardIndex)
    {
        m_CardIndex = cardIndex;
        base.SetData(cardId, cardIndex);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        m_holder = Transform.Parent!.GetComponent<LayoutGroup>()!;
        tcaleExttScaleExt = GetComponent<TweenScaleExt>()!;
        thisLayoutElement = GetComponent<LayoutElement>()!;
        // These three sizes are the base for MakeRoom. Read later, they could already include the
        // room taken by an open window.
        marginTopDefault = m_holder.MarginTop;
        thisHeight = thisLayoutElement.PreferredHeight;
        arrowHeight = imgArrow.Rect.Height;

        tcaleExttScaleExt.OnUpdateExt.Subscribe(MakeRoom).BindTo(this);
        // Runs at the end of both directions, hence the question whether a card is set.
        tcaleExttScaleExt.Finished.Add(() => SceneObject.SetActive(IsOpen()));
        SceneObject.SetActive(false);
    }

    /// <summary>
    /// A part of 0 is closed and 1 is open. With a default margin of 20, an arrow of 30 and a
    /// height of 300, a part of 0.5 gives a margin of 185 and a preferred height of 150.
    /// </summary>
    private void MakeRoom(float part)
    {
        m_holder.MarginTop = marginTopDefault + (arrowHeight + thisHeight) * part;
        thisLayoutElement.PreferredHeight = thisHeight * part;
    }
}
