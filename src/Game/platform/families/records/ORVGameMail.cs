/*
 * Ties a mail to a native object that NativeRecord creates from the index and releases with it,
 * and declares the callbacks through which mail requests report.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>A mail between the platform's members.</summary>
public sealed class ORVGameMail(int index) : NativeRecord("OrvGameMail", index)
{
    /// <summary>
    /// Outgoing has the value 0 and incoming 1, so the default is the outgoing box.
    /// </summary>
    public enum ORVGameMailBoxType { ORV_GAMEMAIL_BOX_OUTGOING, ORV_GAMEMAIL_BOX_INCOMING }

    public interface ORVLoadGameMailsForPageCB { void OnGameMailsLoad(List<ORVGameMail> mails, int totalCount, ORVResult result); }

    public interface ORVQueryNewGameMailCountCB { void OnGameMailCountReceive(int count, ORVResult result); }

    public interface ORVSendGameMailCB { void OnGameMailSend(ORVGameMail mail, ORVResult result); }

    public interface ORVRemoveGameMailCB { void OnGameMailRemove(ORVResult result); }

    public interface ORVModifyGameMailCB { void OnGameMailModify(ORVResult result); }
}
