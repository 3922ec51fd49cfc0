using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Windows;
using message;
using Network.WebSocket;
using static packet.Result;

namespace Main.Competition;

/// <summary>What the screens of the competitions share.</summary>
public static partial class CompeUtility
{
    private const int PasswordDigits = 4;

    /// <returns>true, after a notice, while the player may play the battles of a competition only</returns>
    public static bool CheckJoinCompeAndDispNotice()
    {
        if (!ObservableUserData.CanPlayCompetitionBattleOnly()) return false;
        MainUtility.Tell(TEXT_ID_MAIN.TX_COMPE_TITLE, TEXT_ID_MAIN.TX_COMPE_ERROR_COMPE_STARTED);
        return true;
    }

    public static IObservable<bool> InputPassword(CompetitionRoom room) => InputPassword(room.roomId, room.isNeedPassword, room.isJoined);

    /// <summary>Asks for a room's password, unless there is none or the player is in. One answer: whether it was right.</summary>
    public static IObservable<bool> InputPassword(int roomId, bool isNeedPassword, bool isJoined) =>
        !isNeedPassword || isJoined ? Observable.Return(true) : AskForPassword().SelectMany(password => Check(roomId, password));

    /// <summary>The server has no such room any more.</summary>
    public static bool IsRoomDeletedError(ResultException? e) => e?.Result() is ERROR_COMPE_ALREADY_DISSOLVE or ERROR_COMPE_EXPIRED_VIEWING;

    /// <summary>False for one that was called off.</summary>
    public static bool IsValidCompeState(CompetitionState state) =>
        state is not (CompetitionState.STATE_CANCEL
            or CompetitionState.STATE_CANCEL_FOR_MAINTENANCE
            or CompetitionState.STATE_COMPE_INVALID);

    /// <summary>Empty when the player closes the window or types nothing.</summary>
    private static IObservable<string> AskForPassword() => Observable.Create<string>(observer =>
    {
        string notice = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_COMPE_INPUT_PASSWORD_NOTICE);
        var question = new InputPassword.Info("", notice, "", PasswordDigits);
        WindowsManager.Instance.Show<InputPassword, InputPassword.Info, string>(question, Answer, () => Answer(""));
        return System.Reactive.Disposables.Disposable.Empty;

        void Answer(string password)
        {
            observer.OnNext(password);
            observer.OnCompleted();
        }
    });

    private static IObservable<bool> Check(int roomId, string password) => password.Length == 0
        ? Observable.Return(false)
        : ObservableSocket.Request(new ReqCheckCompetitionPassword { password = password, roomId = roomId }).Select(static _ => true);
}
