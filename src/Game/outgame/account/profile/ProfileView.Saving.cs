/*
 * Saves the edited profile. Submit checks the name, asks for confirmation if it is a new one, and
 * UpdateProfile sends name, icons and labels in one request. If the server wants money for the
 * name, AskToPay opens ConfirmChangeProfile and repeats the request with useMoney set. Both ways
 * end in TakeSaved, which copies the server's answer into the shared user data.
 */
using Main.Abatar;
using Main.CacheData;
using Main.Windows;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Account.Profile;

public sealed partial class ProfileView
{
    private const int SecondsPerHour = 3600;

    /// <summary>The question before a new name.</summary>
    public string GetEditUserNameConfirmMessage(string userName, string releaseDate) => KyMasterDataText.GetText(TX_CHANGE_NAME_CONFIRM)
        .Replace("#release_date", releaseDate, StringComparison.Ordinal)
        .Replace("#user_name", userName, StringComparison.Ordinal);

    private void Submit()
    {
        if (!nameField.IsLessThanLimit())
        {
            MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED);
            return;
        }
        if (!MainUtility.CheckInputField(nameField.InputField, null))
        {
            MainUtility.Tell(TX_HOME_COMMON_INFO, nameField.Text.Length == 0 ? TX_PROFILE_ERROR_NAME_EMPTY : TX_PROFILE_MSG_01);
            return;
        }
        // With the name unchanged there is nothing to confirm, even if icons or labels differ.
        if (nameField.Text == User!.name) UpdateProfile();
        else ConfirmName();
    }

    private void ConfirmName()
    {
        float restHours = KyMasterDataAll.GetRequired(vdx_Param_All_ID.CHANGE_PROFILE_PARAM).param2;
        // The day from which the name could be changed again if it were changed now. param2 is in
        // hours: 1.5 would give 5400 seconds.
        string free = ServerDateTime.Now().AddSeconds((int)(restHours * SecondsPerHour)).ToString("yyyy/MM/dd", null);
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TX_HOME_COMMON_CONFIRM),
            GetEditUserNameConfirmMessage(nameField.Text, free),
            UpdateProfile,
            null,
            null);
    }

    private void UpdateProfile()
    {
        var user = new structure.User { name = nameField.Text, iconNo = tmpIconNo };
        user.favoriteIcon.AddRange(tmpFavoriteIconNoList);
        user.favoriteProfileLabel.AddRange(tmpFavoriteProfileLabelNoList);
        var request = new ReqUpdateProfile { user = user };
        ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
        {
            // When money is required nothing is taken over yet; the local data stay as they were
            // until a paid request succeeds.
            if (answer.isRequiredMoney) AskToPay(request, answer.nameUpdateDate);
            else TakeSaved(answer);
        }, static _ => { }).BindTo(this);
    }

    private void AskToPay(ReqUpdateProfile request, long lastChange) =>
        WindowsManager.Instance.Show<ConfirmChangeProfile, long, bool>(lastChange, pays =>
        {
            if (!pays) return;
            // The same request goes out again, so the player pays for exactly the values that were
            // first submitted.
            request.useMoney = true;
            ObservableSocket.Request(request).HoldTaps().Subscribe(answer =>
            {
                // The balance comes from the answer and is not worked out here from the price.
                User!.moneyCharge = answer.moneyCharge;
                TakeSaved(answer);
            }, GachaPayment.TellFailure).BindTo(this);
        });

    private void TakeSaved(ResUpdateProfile answer)
    {
        // The user object is changed in place and with the server's values, not the ones sent. If
        // the two agree, SubmitButtonInteractable then finds no difference and turns the button
        // off.
        structure.User own = User!, saved = answer.user!;
        (own.name, own.iconNo, own.official) = (saved.name, saved.iconNo, saved.official);
        ObservableUserData.Replace(own.favoriteIcon, saved.favoriteIcon);
        ObservableUserData.Replace(own.favoriteProfileLabel, saved.favoriteProfileLabel);
        MainControl.Instance.PlayerInfo().UpdateView();
        SubmitButtonInteractable();
        MainUtility.Tell(TX_HOME_COMMON_INFO, TX_PROFILE_MSG_02);
    }
}
