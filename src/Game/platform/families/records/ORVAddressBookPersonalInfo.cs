namespace Vandrix;

/// <summary>A person in the machine's address book.</summary>
public sealed class ORVAddressBookPersonalInfo(string name, string phoneNo)
{
    private readonly string _name = name, _phoneNo = phoneNo;

    public string GetName() => _name;
    public string GetPhoneNo() => _phoneNo;
}
