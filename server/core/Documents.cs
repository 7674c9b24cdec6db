using System.Text.Json.Serialization;

namespace Server;

/// <summary>What is stored as a JSON document.</summary>
[JsonSourceGenerationOptions(IncludeFields = true)]
[JsonSerializable(typeof(Castle))]
internal sealed partial class Documents : JsonSerializerContext;
