namespace Main.Windows;

/// <summary>Where a transfer of an account was begun, and what follows it.</summary>
public sealed record TransferContext(bool IsFromSignUp, Action SuccessCallback);

/// <summary>What the player must know before an account is moved.</summary>
public sealed class KyConfigMenuTransferNotice : BaseWindow<TransferContext>;
