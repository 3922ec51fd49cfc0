/*
 * Recognises the link that reports an account linkage, keeps its result code and text in static
 * properties, and publishes PeluPeluIdLinkageCompletedMessage. The properties are set before the
 * message goes out, because a receiver may read them instead of the message.
 */
using Main.Events;
using UrlScheme;
using static Vandrix.TEXT_ID_MAIN;

namespace Main;

/// <summary>The link by which the broadcasting service's page tells whether the player's account was linked.</summary>
public sealed class PeluPeluIdLinkageScheme
{
    public const string TypeKey = "Type", NameKey = "PeluPelu", ResultKey = "Result";

    /// <summary>
    /// The outcome is static, so each new instance wipes what an earlier one had stored.
    /// </summary>
    public PeluPeluIdLinkageScheme() => (ResultCode, ResultMessage) = (int.MinValue, "");

    public enum PeluPeluOAuthResult { Undefined, Success, ErrorUnknown, ErrorAlreadyLinked }

    /// <summary>The last outcome; negative while there is none.</summary>
    public static int ResultCode { get; private set; } = int.MinValue;
    public static string ResultMessage { get; private set; } = "";

    /// <summary>
    /// The code follows the order of the enum: 1 is Success, 3 is ErrorAlreadyLinked. 0 and unknown
    /// numbers get the text for an undefined error.
    /// </summary>
    public static string GetResultMessage(int resultCode) => KyMasterDataText.GetText((PeluPeluOAuthResult)resultCode switch
    {
        PeluPeluOAuthResult.Success => TX_MAIN_PELUPELU_ID_LINKAGE_SUCCEEDED,
        PeluPeluOAuthResult.ErrorUnknown => TX_MAIN_PELUPELU_ID_LINKAGE_ERROR_UNKNOWN,
        PeluPeluOAuthResult.ErrorAlreadyLinked => TX_MAIN_PELUPELU_ID_LINKAGE_ERROR_ALREADY_LINKED,
        _ => TX_MAIN_PELUPELU_ID_LINKAGE_ERROR_UNDEFINED,
    });

    public bool CanProcess(UrlSchemeReceiver.ParsedData data) => data.Data.GetValueOrDefault(TypeKey) == NameKey;

    public void Process(UrlSchemeReceiver.ParsedData data)
    {
        if (!CanProcess(data)) return;
        Log.Info("[PeluPelu] PeluPeluAuthentication::Process");
        // Without a readable number the last outcome stays and nothing is published.
        if (!int.TryParse(data.Data.GetValueOrDefault(ResultKey), out int code)) return;
        (ResultCode, ResultMessage) = (code, GetResultMessage(code));
        MessageBroker.Default.Publish(PeluPeluIdLinkageCompletedMessage.Get(new(ResultCode, ResultMessage)));
    }
}
