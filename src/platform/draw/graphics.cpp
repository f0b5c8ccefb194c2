/*
 * Draws a list of quads through OpenGL ES, into the window or into a picture in memory. Show and
 * Keep both end in Body::Draw, which measures, uploads newly arrived pictures and glyphs to the
 * sheet texture, uploads the corners, then walks batches and views. Depending on solids, scale and
 * target, it draws straight into the window or through the offscreen picture. Vertex array, corner
 * buffer and sheet texture stay bound between calls, so the steps rely on each other's GL state
 * and on their order.
 */
#include "platform/draw/graphics.h"

#include <GLES3/gl3.h>

#include <map>

#include "platform/draw/draw_list.h"
#include "platform/draw/font.h"
#include "platform/draw/gl_window.h"
#include "platform/draw/pictures.h"
#include "platform/draw/screen.h"
#include "platform/draw/screen_cover.h"
#include "platform/draw/shaders.h"
#include "platform/draw/texture.h"
#include "platform/os/memory.h"

namespace lumidor {
namespace {

constexpr int smoothSamples = 4;

// The source must end in a null character, as no length is passed. A failure throws with the
// driver's log.
GLuint Compile(GLenum kind, const char* source)
{
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    std::string log(4096, '\0');
    glGetShaderInfoLog(shader, GLsizei(log.size()), nullptr, log.data());
    throw std::runtime_error("shader: " + log);
}

// A shader program.
struct Shader {
    // 0 until the first Use, which links the program.
    GLuint program = 0;
    GLint projection = 0, sheetPixel = 0;

    // Links at first use, so a kind of shape that is never drawn costs no compile. sheetPixel gets
    // the width of one texel in texture coordinates, 1/1024 for a side of 1024; the lower limit of
    // 1 avoids a division by zero.
    void Use(const char* fragment, const std::array<float, 16>& view, int sheetSide)
    {
        if (!program) Link(fragment);
        glUseProgram(program);
        glUniformMatrix4fv(projection, 1, GL_FALSE, view.data());
        glUniform1f(sheetPixel, 1 / float(std::max(1, sheetSide)));
    }

private:
    void Link(const char* fragment)
    {
        program = glCreateProgram();
        for (GLuint part : {Compile(GL_VERTEX_SHADER, vertexShader), Compile(GL_FRAGMENT_SHADER, fragment)}) {
            glAttachShader(program, part);
            // Only marks the shader: it lives on as long as it is attached to the program.
            glDeleteShader(part);
        }
        glLinkProgram(program);
        GLint good = 0;
        glGetProgramiv(program, GL_LINK_STATUS, &good);
        if (!good) throw std::runtime_error("the shaders don't fit together");
        projection = glGetUniformLocation(program, "projection");
        sheetPixel = glGetUniformLocation(program, "sheetPixel");
        // glUniform writes to the program in use, so this has to come before letterSpread is set.
        // The value stays with the program and is set only once.
        glUseProgram(program);
        glUniform1f(glGetUniformLocation(program, "letterSpread"), 2 * Font::House().Spread());
        glReleaseShaderCompiler();  // it holds megabytes, and comes back when it is needed
        ReleaseFreeMemory();
    }
};

// Half as wide and high: each pixel is the mean of four.
void Halve(std::vector<std::uint8_t>& pixels, int width, int height)
{
    // Works in place: the write position never passes the pixels still to be read. Width and
    // height must be even. In a picture 4 wide, a row is 16 bytes, and the first result takes its
    // red from bytes 0, 4, 16 and 20. The added 2 rounds to the nearest value.
    std::size_t row = std::size_t(width) * 4;
    auto* to = pixels.data();
    for (std::size_t y = 0; y < std::size_t(height); y += 2)
        for (std::size_t x = 0; x < row; x += 8)
            for (std::size_t part = 0; part < 4; ++part) {
                const auto* from = &pixels[y * row + x + part];
                *to++ = std::uint8_t((from[0] + from[4] + from[row] + from[row + 4] + 2) / 4);
            }
}

// A picture's rows lie far apart, so reading a few pictures maps most of their file. It is only needed once.
void ReleasePictureFiles()
{
    for (auto& bank : Pictures::Banks())
        if (bank->file) bank->file->ReleasePages();
    Font::House().ReleasePages();
}

// Leaves the frame bound. The scissor has to be off, because glClear would otherwise spare all
// that lies outside the last batch's clip.
void Clear(GLuint frame, Color color)
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(color.r, color.g, color.b, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

// An offscreen framebuffer.
struct Target {
    // All are 0 while nothing is allocated. The buffers are renderbuffers, which can be drawn
    // into, copied and read, but not used as textures.
    GLuint frame = 0, color = 0, depth = 0;
    int width = 0, height = 0;

    // Allocates anew only when the size changes. A change of samples alone isn't noticed, so a
    // target must be given the same number each time.
    void Fit(int newWidth, int newHeight, int samples)
    {
        if (width == newWidth && height == newHeight) return;
        Free();
        width = newWidth;
        height = newHeight;
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        color = Attach(GL_RGBA8, GL_COLOR_ATTACHMENT0, samples);
        // Without samples there is no depth buffer: solids, which alone test depth, are drawn into
        // the multisampled target.
        if (samples > 0) depth = Attach(GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT, samples);
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
            throw std::runtime_error("no picture of " + std::to_string(width) + " x " +
                                     std::to_string(height));
    }

    void Free()
    {
        // Safe to repeat, as freeing resets every field to 0. That also makes the next Fit
        // allocate again. A depth of 0 is ignored by GL.
        if (!frame) return;
        glDeleteFramebuffers(1, &frame);
        glDeleteRenderbuffers(1, &color);
        glDeleteRenderbuffers(1, &depth);
        *this = {};
    }

private:
    GLuint Attach(GLenum format, GLenum place, int samples) const
    {
        GLuint buffer;
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
        return buffer;
    }
};

}  // namespace

// The GL objects and the measures of the picture being drawn. Measure, DrawInto and EnterView set
// the fields that the later steps read, so these must run in that order.
struct Graphics::Body {
    GlWindow window;
    Shader flat, solid;
    GLuint indices = 0;
    // How many quads the index buffer has room for.
    std::size_t indexedQuads = 0;
    std::map<int, GLuint> sheets;  // textures by their side
    // Side of the texture that is bound now; 0 before the first.
    int sheetSide = 0;
    float backgroundAlpha = 1;
    // Flat shapes have smooth edges by themselves. Only solids need multisampling; the samples are
    // then resolved into the picture.
    Target picture, smooth;
    int width = 0, height = 0;  // of the picture
    float scale = 1;            // of its pixels to those of the screen
    int left = 0, bottom = 0;   // where it lies in what is drawn into
    int margin = 0;             // of a wide window, on both sides of it
    // Set for a second pass over the list that draws only what reaches into the margins.
    bool marginsOnly = false;
    std::array<int, 4> viewArea{};  // of the present view, as from PixelsOf
    int calls = 0;

    // The window is the first member, so its context exists before any GL call here.
    explicit Body(bool visible) : window(visible)
    {
        PrepareCorners();
        glEnable(GL_BLEND);
        // For colours already multiplied by their alpha: the source is added as it is.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        // At equal depth the later one wins.
        glDepthFunc(GL_LEQUAL);
    }

    void PrepareCorners();
    void ResizeSheet(int side);
    void FillSheet(Sheet& from);
    void IndexQuads(std::size_t count);

    void Draw(DrawList& list, Vec2 size, float pictureScale, bool inWindow);
    void Measure(Vec2 size, float pictureScale, bool inWindow);
    void ShowCover(Color color);
    void DrawInto(GLuint frame, Vec2 offset, const DrawList& list);
    void EnterView(const DrawList::View& view);
    void DrawBatch(const DrawList& list, const DrawList::Batch& batch, std::size_t end);
    void DrawQuads(const DrawList& list, const DrawList::Batch& batch, std::size_t end);
    std::array<int, 4> PixelsOf(const Rect& area) const;  // left, bottom, width, height
    std::array<int, 4> WithMargins(std::array<int, 4> area) const;
    std::array<float, 16> PastScreen(std::array<float, 16> projection) const;
    void Copy(GLuint from, GLuint to, const Rect& onto) const;
};

// Describes the layout of a corner once. The vertex array and the corner buffer stay bound from
// here on: Draw uploads to GL_ARRAY_BUFFER without binding it again.
void Graphics::Body::PrepareCorners()
{
    GLuint array, corners;
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    glGenBuffers(1, &indices);
    glGenBuffers(1, &corners);
    glBindBuffer(GL_ARRAY_BUFFER, corners);

    using Corner = DrawList::Corner;
    struct Part {
        int count;
        GLenum type;
        std::size_t offset;
    };
    // Attributes are numbered 0 to 5 in the order of this list, which must match the vertex
    // shader's inputs.
    GLuint place = 0;
    for (auto [count, type, offset] :
         {Part{3, GL_FLOAT, offsetof(Corner, at)}, Part{2, GL_FLOAT, offsetof(Corner, uv)},
          Part{4, GL_UNSIGNED_BYTE, offsetof(Corner, color)}, Part{4, GL_FLOAT, offsetof(Corner, a)},
          Part{4, GL_UNSIGNED_BYTE, offsetof(Corner, under)},
          Part{1, GL_UNSIGNED_INT, offsetof(Corner, kind)}}) {
        auto* start = reinterpret_cast<const void*>(offset);
        // An integer attribute needs the call with I, or it would reach the shader as a float.
        // Bytes are normalized, so 255 becomes 1.
        if (type == GL_UNSIGNED_INT)
            glVertexAttribIPointer(place, count, type, sizeof(Corner), start);
        else
            glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(Corner), start);
        glEnableVertexAttribArray(place++);
    }
}

// A smaller texture is kept for the way back from a game that needs a large one.
void Graphics::Body::ResizeSheet(int side)
{
    // Deletes every texture larger than the new side. Going to 2048 with 1024, 2048 and 4096
    // present, only 4096 goes.
    sheetSide = side;
    for (auto larger = sheets.upper_bound(side); larger != sheets.end(); larger = sheets.erase(larger))
        glDeleteTextures(1, &larger->second);
    GLuint& texture = sheets[side];
    // A kept texture comes back with its old contents, over which FillSheet writes the arrivals.
    if (texture) return glBindTexture(GL_TEXTURE_2D, texture);
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, side, side);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
}

// Uploads what was added to the sheet since the last call. Must run before drawing, as it also
// binds the texture of the right side.
void Graphics::Body::FillSheet(Sheet& from)
{
    if (sheetSide != from.Side()) ResizeSheet(from.Side());
    std::vector<std::uint8_t> cell;
    for (auto& arrival : from.arrivals) {
        // Every halving needs four times the bytes beforehand. A cell of 10 x 6 with 2 halvings
        // starts as 40 x 24, which is 240 << 4 = 3840 bytes.
        cell.resize(std::size_t(arrival.width) * std::size_t(arrival.height) * 4 << 2 * arrival.halvings);
        if (arrival.picture)
            arrival.picture->CopyCell(cell, arrival.halvings);
        else
            Font::House().CopyCell(*arrival.glyph, cell);
        // Counts down from the largest: 40 x 24 becomes 20 x 12, then 10 x 6. The result lies at
        // the front of the cell, where the upload reads it.
        for (int i = arrival.halvings; i > 0; --i) Halve(cell, arrival.width << i, arrival.height << i);
        glTexSubImage2D(GL_TEXTURE_2D, 0, arrival.x, arrival.y, arrival.width, arrival.height, GL_RGBA,
                        GL_UNSIGNED_BYTE, cell.data());
    }
    if (!from.arrivals.empty()) ReleasePictureFiles();
    // Otherwise the next picture would upload the same cells again.
    from.arrivals.clear();
}

// Makes room for twice the quads asked for, so a slowly growing list doesn't rebuild the buffer
// each time; it never shrinks. Asked for 100, it holds 200 quads, or 1200 indices. Quad 1 gets 4,
// 5, 6 and 4, 6, 7: two triangles along the diagonal from its first to its third corner.
void Graphics::Body::IndexQuads(std::size_t count)
{
    if (count <= indexedQuads) return;
    indexedQuads = count * 2;
    std::vector<std::uint32_t> order;
    order.reserve(indexedQuads * 6);
    for (std::uint32_t first = 0; first < indexedQuads * 4; first += 4)
        for (std::uint32_t corner : {0, 1, 2, 0, 2, 3}) order.push_back(first + corner);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(order.size() * 4), order.data(), GL_STATIC_DRAW);
}

// Takes one of three ways: a plain cover only clears the window; flat shapes at full scale go
// straight into the window; all else goes into the picture first, and from there into the window
// if wanted.
void Graphics::Body::Draw(DrawList& list, Vec2 size, float pictureScale, bool inWindow)
{
    window.Use();
    Measure(size, pictureScale, inWindow);
    calls = 0;
    // Before the cover's early return, so that arrivals are uploaded under a cover too.
    FillSheet(list.sheet);
    if (auto cover = CoverColor(list); cover && inWindow) return ShowCover(*cover);
    IndexQuads(list.corners.size() / 4);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.corners.size() * sizeof(DrawList::Corner)),
                 list.corners.data(), GL_STREAM_DRAW);

    auto isSolid = [](auto& batch) { return batch.solid; };
    bool solids = std::any_of(list.batches.begin(), list.batches.end(), isSolid);
    if (inWindow && !solids && scale == 1) {
        Clear(0, {0, 0, 0});
        return DrawInto(0, Screen::Offset(), list);
    }
    picture.Fit(width, height, 0);
    if (solids) {
        smooth.Fit(width, height, smoothSamples);
        Clear(smooth.frame, {0, 0, 0, backgroundAlpha});
        DrawInto(smooth.frame, {}, list);
        // Resolves the samples. GL demands equal rectangles for that, which holds because both
        // targets were fitted to the same size.
        Copy(smooth.frame, picture.frame, {{0, 0}, {float(width), float(height)}});
    } else {
        Clear(picture.frame, {0, 0, 0, backgroundAlpha});
        DrawInto(picture.frame, {}, list);
    }
    if (!inWindow) return;
    Clear(0, {0, 0, 0});  // only now: begun earlier, it makes a software driver keep the samples for good
    if (margin > 0) {
        // The margins are drawn in the window's own pixels, whatever the picture's scale. This
        // overwrites width and height, but Copy goes by the size stored in the picture. It comes
        // last, to lay the picture over the middle.
        Measure(size, 1, true);
        marginsOnly = true;
        DrawInto(0, Screen::Offset(), list);
        marginsOnly = false;
    }
    Copy(picture.frame, 0, {Screen::Offset(), Screen::Offset() + size});
}

// With a size of 1080 x 1920, a scale of 0.5 and an offset of 420, the picture is 540 x 960 and
// the margin 210. In memory the margin is 0, which turns off all widening.
void Graphics::Body::Measure(Vec2 size, float pictureScale, bool inWindow)
{
    scale = pictureScale;
    width = int(size.x * scale);
    height = int(size.y * scale);
    margin = inWindow ? int(Screen::Offset().x * scale) : 0;
}

// Needs no shader, so the app's first picture doesn't wait for one. The screen that follows may have no
// solids.
void Graphics::Body::ShowCover(Color color)
{
    Clear(0, color);
    picture.Free();
    smooth.Free();
}

// Takes the picture's size for either source, as the multisampled target is fitted alike. Blits
// obey the scissor, so it is turned off. Only the copy into the window may stretch, hence the
// linear filter there.
void Graphics::Body::Copy(GLuint from, GLuint to, const Rect& onto) const
{
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glBlitFramebuffer(0, 0, picture.width, picture.height, int(onto.min.x), int(onto.min.y), int(onto.max.x),
                      int(onto.max.y), GL_COLOR_BUFFER_BIT, to == 0 ? GL_LINEAR : GL_NEAREST);
}

void Graphics::Body::DrawInto(GLuint frame, Vec2 offset, const DrawList& list)
{
    // Before any view is entered, since PixelsOf adds these to every area.
    left = int(offset.x);
    bottom = int(offset.y);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);

    // Batches must be sorted by view. A view without batches is still entered on the way to a
    // later one, so it can clear its area: batches of views 0 and 2 enter 0, 1 and 2.
    std::size_t views = 0;
    for (std::size_t i = 0; i < list.batches.size(); ++i) {
        auto& batch = list.batches[i];
        while (views <= std::size_t(batch.view)) EnterView(list.views[views++]);
        std::size_t end = list.EndOfBatch(i);
        if (end > batch.first) DrawBatch(list, batch, end);
    }
}

std::array<int, 4> Graphics::Body::PixelsOf(const Rect& area) const
{
    // Rounds the edges rather than the width, so neighbours meet without gap or overlap: 10.4 to
    // 20.6 starts at 10 and is 11 wide, and the next one starts at 21.
    int x = int(std::lround(area.min.x)), y = int(std::lround(area.min.y));
    return {left + x, bottom + y, int(std::lround(area.max.x)) - x, int(std::lround(area.max.y)) - y};
}

// With what lies beside the app's screen in a wide window, where the right margin may be a pixel wider.
std::array<int, 4> Graphics::Body::WithMargins(std::array<int, 4> area) const
{
    // An area narrower than the screen stays as it is. With a margin of 420, {420, 0, 1080, 1920}
    // becomes {0, 0, 1921, 1920}.
    if (margin == 0 || area[2] < width) return area;
    return {area[0] - margin, area[1], area[2] + 2 * margin + 1, area[3]};
}

// For the view with its margins: what it shows of the world stays where it is.
std::array<float, 16> Graphics::Body::PastScreen(std::array<float, 16> projection) const
{
    // Undoes the stretching by the wider viewport. For a view 200 wide with margins of 100, the
    // wide area is 401, share is about 0.499 and shift about -0.002. The view's left edge at -1
    // lands near -0.501, which is pixel 100 of the wide area, where it was.
    auto wide = WithMargins(viewArea);
    float width = float(wide[2]), share = float(viewArea[2]) / width;
    float shift = float(2 * (viewArea[0] - wide[0]) + viewArea[2]) / width - 1;
    // The matrix is stored by columns: i is the x row of a column and i + 3 its w row. Shifting by
    // w keeps this right under perspective.
    for (std::size_t i = 0; i < 16; i += 4) projection[i] = projection[i] * share + projection[i + 3] * shift;
    return projection;
}

// Sets viewArea even for a view that doesn't clear, as DrawQuads takes its viewport from it.
void Graphics::Body::EnterView(const DrawList::View& view)
{
    Vec2 size{float(width), float(height)};
    viewArea = PixelsOf({view.viewport.min * size, view.viewport.max * size});
    if (!view.clears) return;
    // glClear ignores the viewport, so only the scissor confines it to the view.
    glEnable(GL_SCISSOR_TEST);
    std::apply(glScissor, WithMargins(viewArea));
    glClearColor(view.background.r, view.background.g, view.background.b, 1);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Graphics::Body::DrawBatch(const DrawList& list, const DrawList::Batch& batch, std::size_t end)
{
    if (batch.clip >= 0) {
        auto& clip = list.clips[batch.clip];
        auto [x, y, wide, high] = PixelsOf({clip.min * scale, clip.max * scale});
        // Nothing could show, and glScissor rejects negative sizes.
        if (wide <= 0 || high <= 0) return;
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, y, wide, high);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    auto view = list.views[batch.view].projection;
    if (batch.clip == DrawList::pastScreen) view = PastScreen(view);
    // Set for each batch, because flat and solid ones may alternate. Flat shapes ignore depth and
    // cover each other in the order of the list.
    if (batch.solid) {
        solid.Use(solidShader, view, sheetSide);
        glEnable(GL_DEPTH_TEST);
        glEnable(GL_CULL_FACE);
    } else {
        flat.Use(flatShader, view, sheetSide);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
    }
    DrawQuads(list, batch, end);
}

// What covers the screen covers the margins of a wide window too.
void Graphics::Body::DrawQuads(const DrawList& list, const DrawList::Batch& batch, std::size_t end)
{
    // The wider viewport stretches an ordinary covering quad over the margins. Quads marked
    // pastScreen get it too, but their projection was adapted to it.
    auto fillsWindow = [&](std::size_t quad) {
        if (margin == 0 || batch.clip >= 0) return false;
        return batch.clip == DrawList::wholeWindow || batch.clip == DrawList::pastScreen ||
               CoversScreen(&list.corners[quad], list.views[batch.view]);
    };
    for (std::size_t first = batch.first, next; first < end; first = next) {
        bool isWide = fillsWindow(first);
        // Joins neighbouring quads with the same viewport into one call. Wide, narrow, narrow
        // makes two calls, of 6 and 12 indices.
        for (next = first + 4; next < end && fillsWindow(next) == isWide;) next += 4;
        if (marginsOnly && !isWide) continue;
        std::apply(glViewport, isWide ? WithMargins(viewArea) : viewArea);
        // Four corners stand for six indices of 4 bytes: a run from corner 8 starts at index 12,
        // byte 48.
        glDrawElements(GL_TRIANGLES, GLsizei((next - first) / 4 * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first / 4 * 6 * sizeof(std::uint32_t)));
        ++calls;
    }
}

Graphics::Graphics(bool window) : body_(std::make_unique<Body>(window)) {}

// Defined here because unique_ptr needs the complete Body to delete it.
Graphics::~Graphics() = default;

void Graphics::Show(DrawList& list, Vec2 size, float scale)
{
    body_->backgroundAlpha = 1;
    body_->Draw(list, size, scale, true);
    body_->window.Show();
}

// The result stays in the picture until the next drawing, so Read has to come before another Show,
// which may replace or free it.
void Graphics::Keep(DrawList& list, Vec2 size, float backgroundAlpha)
{
    body_->backgroundAlpha = backgroundAlpha;
    body_->Draw(list, size, 1, false);
}

// Reads from the context in use, which Keep has selected. Rows come from the bottom up.
void Graphics::Read(Texture& into)
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, body_->picture.frame);
    glReadPixels(0, 0, into.Width(), into.Height(), GL_RGBA, GL_UNSIGNED_BYTE, into.ChangePixels().data());
}

// Counts the extra pass for the margins too, and is 0 under a plain cover.
int Graphics::DrawCalls() const
{
    return body_->calls;
}

}  // namespace lumidor
