/*
 * Ties message keys to class names: a key is a 32-bit hash of the name, and Frames.NameOf must
 * lead back from it.
 */
namespace Tests.Wire;

public class KeyTests
{
    static uint KeyOf(Type message) => (uint)message.GetMethod("GetKey")!.Invoke(null, null)!;

    [Fact]
    public void NothingOfTheProtocolIsLost()
    {
        Assert.True(WireClasses.Messages.Length >= 411);
        Assert.True(WireClasses.Records.Length >= 83);
    }

    [Fact]
    public void EveryKeyIsTheHashOfItsName()
    {
        foreach (var message in WireClasses.Messages)
        {
            // The sum wraps at 32 bits. AUTH_REQ and AUTH_RES differ only in their last letter, Q
            // (81) and S (83), so their keys differ by 2.
            uint hash = 5381;
            foreach (char letter in message.Name) hash = unchecked(hash * 33 + letter);
            Assert.Equal(hash, KeyOf(message));
            // Two names sharing a key would fail here.
            Assert.Equal(message.Name, Frames.NameOf(hash));
        }
        Assert.Equal("message 1", Frames.NameOf(1));
    }

    [Theory]
    [InlineData("AUTH_REQ", 0xD0BE3A5E)]
    [InlineData("AUTH_RES", 0xD0BE3A60)]
    [InlineData("BUILD_REQ", 0x15B4BEBC)]
    [InlineData("GET_RESEARCH_RES", 0xA37DD31A)]
    [InlineData("UPDATE_QUEST_NOTI", 0x9103A772)]
    [InlineData("WITHDRAW_REQ", 0x20DDBB76)]
    public void KnownKeys(string name, uint key) => Assert.Equal(name, Frames.NameOf(key));
}
