using System.Text.Json.Serialization;
using Tavrin.Packet;

namespace Server;

/// <summary>What is stored as a JSON document.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(Castle))]
[JsonSerializable(typeof(Guild))]
[JsonSerializable(typeof(Rally))]
[JsonSerializable(typeof(CHAT_INFO))]
internal sealed partial class Documents : JsonSerializerContext;
