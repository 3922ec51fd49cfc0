namespace Melko.Social;

/// <summary>This game brings no library of Google's: such logins and links go to the native side.</summary>
public class GPGSImplementation : GPGSInterface;
