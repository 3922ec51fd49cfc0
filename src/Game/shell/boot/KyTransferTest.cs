/*
 * Sends one account transfer with what is typed into the fields and shows the result code of the
 * answer. Send runs when the button is pressed and leaves the button off, whether an answer or a
 * failure follows.
 */
using System.Globalization;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Lets a developer try the transfer of an account, once for each visit to the boot scene.</summary>
public sealed class KyTransferTest : Component
{
    public InputField m_inputSNO = null!, m_inputCode = null!, m_inputName = null!, m_inputLatitude = null!, m_inputLongitude = null!;
    public Button m_buttonSend = null!;
    public TextLabel m_textResult = null!;

    protected override void StartStep() => m_buttonSend.Click.Add(Send);

    /// <summary>
    /// The decimal sign is a point whatever the device's language: "35.5" gives 35.5, while "35,5",
    /// an empty field or an infinite number gives 0.
    /// </summary>
    private static double NumberIn(InputField field) =>
        double.TryParse(field.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number)
            ? number
            : 0;

    private void Send()
    {
        // Comes before the request, because a changed address closes the present socket.
        KyBootSceneManager.Instance.SetupServerAddress();
        m_buttonSend.Interactable = false;
        var request = new message.ReqTransferAccountFirst
        {
            sno = m_inputSNO.Text,
            transferCode = m_inputCode.Text,
            userName = m_inputName.Text,
            latitude = NumberIn(m_inputLatitude),
            longitude = NumberIn(m_inputLongitude),
        };
        // The channel itself tells the player of a failure.
        ObservableSocket.Request(request)
            .Subscribe(answer => m_textResult.Text = answer.resultCode.ToString(CultureInfo.InvariantCulture), static _ => { })
            .BindTo(this);
    }
}
