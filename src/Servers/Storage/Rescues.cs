namespace Servers.Storage;

/// <summary>The devices on which a player waits for lost data instead of having an account.</summary>
internal sealed class Rescues(Database database)
{
    /// <summary>Begins one if there is none.</summary>
    /// <returns>the code by which the support knows it</returns>
    public string Begin(string sno)
    {
        database.Run($"INSERT OR IGNORE INTO rescues (sno, code) VALUES ({sno}, {Secret.NewCode(Account.InquiryCodeLength)})");
        return database.Text($"SELECT code FROM rescues WHERE sno = {sno}")!;
    }

    public bool Contains(string sno) => database.Text($"SELECT code FROM rescues WHERE sno = {sno}") is not null;

    public void End(string sno) => database.Run($"DELETE FROM rescues WHERE sno = {sno}");
}
