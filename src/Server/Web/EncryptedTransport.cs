using System.IO.Pipelines;
using System.Net.Security;
using Microsoft.AspNetCore.Connections;
using Server.Battles;

namespace Server.Web;

/// <summary>Decrypts what a connection receives, and encrypts what it sends.</summary>
internal sealed class EncryptedTransport : IDuplexPipe, IAsyncDisposable
{
    private readonly SslStream stream;

    private EncryptedTransport(SslStream stream)
        => (this.stream, Input, Output) = (stream, PipeReader.Create(stream), PipeWriter.Create(stream));

    public PipeReader Input { get; }

    public PipeWriter Output { get; }

    /// <summary>Encrypts a connection if the client can do so, too.</summary>
    /// <exception cref="IOException">The client has ended the connection.</exception>
    /// <exception cref="System.Security.Authentication.AuthenticationException">The client doesn't accept the certificate.</exception>
    public static async Task<EncryptedTransport> Begin(ConnectionContext connection, MatchCertificate certificate, CancellationToken end)
    {
        var stream = new SslStream(new TransportStream(connection.Transport));
        try
        {
            await stream.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificateContext = certificate.context }, end);
            return new(stream);
        }
        catch
        {
            await stream.DisposeAsync();
            throw;
        }
    }

    public ValueTask DisposeAsync() => stream.DisposeAsync();

    /// <summary>The unencrypted bytes of a connection as a stream.</summary>
    private sealed class TransportStream(IDuplexPipe transport) : Stream
    {
        /// <summary>
        /// How many bytes a client can send until the server sends some, too. Clients of this game get an answer every few seconds. If a client only
        /// renews the keys of the connection again and again, the responses to that would fill the memory until the server sends something.
        /// </summary>
        private const int LongestMonologue = 256 << 10;

        private int unanswered;

        private readonly Stream input = transport.Input.AsStream(leaveOpen: true), output = transport.Output.AsStream(leaveOpen: true);

        public override bool CanRead => true;

        public override bool CanWrite => true;

        public override bool CanSeek => false;

        public override long Length => throw new NotSupportedException();

        public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }

        public override int Read(byte[] buffer, int offset, int count) => input.Read(buffer, offset, count);

        public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken end = default)
        {
            var count = await input.ReadAsync(buffer, end);
            unanswered += count;
            return unanswered <= LongestMonologue ? count : throw new IOException("The client sends too much");
        }

        public override void Write(byte[] buffer, int offset, int count) => output.Write(buffer, offset, count);

        public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken end = default)
        {
            unanswered = 0;
            return output.WriteAsync(buffer, end);
        }

        public override void Flush() => output.Flush();

        public override Task FlushAsync(CancellationToken end) => output.FlushAsync(end);

        public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();

        public override void SetLength(long value) => throw new NotSupportedException();
    }
}
